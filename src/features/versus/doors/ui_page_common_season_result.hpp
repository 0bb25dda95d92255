#pragma once
#include "core/records/user.hpp"
#include "pages/tq_ui_content_base.hpp"

/// A season has turned. It opens over the frame.
struct UIPageCommon_SeasonResult_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGECOMMON_SEASONRESULT";

    Ref<API_user_mainPage::seasonInfo> lastSeasonInfo; ///< none when he took no part
    Ref<API_user_mainPage::seasonInfo> currentSeasonInfo;
};
