#pragma once
#include "pages/tq_ui_content_base.hpp"

struct UIPageMessageDialog_MessageView_MyPage_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGEMESSAGEDIALOG_MESSAGEVIEW_MYPAGE";
    Observable<Vec3> _tweenObservable = engine::nothing<Vec3>(); ///< the size of a badge, as it beats
};

/// Opens the player's own boards above the current page and the navigation. False when that can't be now.
bool openHomeBoard(TQUIContentManager&, Observable<Vec3> tweenObservable);
