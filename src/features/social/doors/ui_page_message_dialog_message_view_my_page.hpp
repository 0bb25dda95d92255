#pragma once
#include "pages/tq_ui_content_base.hpp"

/// The player's own message board. So far: how it is opened.
struct UIPageMessageDialog_MessageView_MyPage {
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGEMESSAGEDIALOG_MESSAGEVIEW_MYPAGE";

    struct Sender : TQUIContentBase::SenderBase {
        /// The navigation's own counts: what is read here goes from its badges.
        ReactiveProperty<int>*_toMeBBSCommentCountProperty = nullptr, *_gymBBSCommentCountProperty = nullptr;
        Observable<Vec3> _tweenObservable = engine::nothing<Vec3>(); ///< the size of a badge, as it beats
        int _gymId = 0;                                              ///< 0: he is in none
    };

    /// Opens it above the current page and the navigation. False when that can't be now.
    static bool OpenDialog(TQUIContentManager&, Observable<Vec3> tweenObservable);
};
