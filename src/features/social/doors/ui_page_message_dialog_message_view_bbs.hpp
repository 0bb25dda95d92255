#pragma once
#include "features/social/doors/message_target_info.hpp"
#include "pages/tq_ui_content_base.hpp"

struct UIPageMessageDialog_MessageView_BBS_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGEMESSAGEDIALOG_MESSAGEVIEW_BBS";
    ::MessageTargetInfo MessageTargetInfo;
};

/// Opens the board of a player, a unit, a stage or a gym above the current page and the navigation. False when that
/// can't be now.
bool openBoard(TQUIContentManager&, MessageTargetInfo);
