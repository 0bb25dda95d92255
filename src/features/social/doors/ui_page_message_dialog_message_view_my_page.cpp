/*
 * Opens the player's own boards over the frame, with a sender filled from the navigation's shared
 * state, and logs when the page manager refuses.
 */
#include "features/social/doors/ui_page_message_dialog_message_view_my_page.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/tq_debug.hpp"
#include "pages/tq_ui_content_manager.hpp"

bool UIPageMessageDialog_MessageView_MyPage::OpenDialog(TQUIContentManager& pages, Observable<Vec3> tweenObservable) {
    auto state = AppGNaviStaticParam::Instance();
    auto sender = std::make_shared<Sender>();
    // The two counters go as addresses, so the dialog works on the shared values themselves, and
    // these must outlive the sender.
    sender->_toMeBBSCommentCountProperty = &state->ToMeBBSCommentCountProperty;
    sender->_gymBBSCommentCountProperty = &state->GymBBSCommentCountProperty;
    sender->_tweenObservable = std::move(tweenObservable);
    sender->_gymId = state->GymID;
    const bool opened = pages.PageOpenOverFrame(RES_ID_DIALOG, {.sender = sender});
    if (!opened) TQDebug::LogError("UIPageMessageDialog_MessageView.OpenDialog: ダイアログのオープンに失敗");
    return opened;
}
