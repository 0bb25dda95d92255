/*
 * Fills the sender object that a page or dialog starts from and hands it to the page manager,
 * whose answer goes back to the caller as a bool. The message dialogs share one template, which
 * also logs a failure. The deck viewer is a page and goes through `PageOpen` instead, with nothing
 * logged here.
 */
#include "features/social/doors/ui_page_message_dialog_message_view_bbs.hpp"
#include "features/social/doors/ui_page_message_dialog_message_view_my_page.hpp"
#include "features/social/doors/ui_page_message_dialog_write.hpp"
#include "features/social/doors/ui_page_mirvek_other_user_deck_viewer.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/dialog.hpp"

// The sender's type picks the dialog, by its `RES_ID_DIALOG`; `logName` serves only the error
// line.
template <class Sender>
static bool openDialog(TQUIContentManager& pages, std::shared_ptr<Sender> sender, const char* logName) {
    return openDialogOrLog(pages, Sender::RES_ID_DIALOG, sender,
                           std::string(logName) + ".OpenDialog: ダイアログのオープンに失敗");
}

bool openBoard(TQUIContentManager& pages, MessageTargetInfo target) {
    auto sender = std::make_shared<UIPageMessageDialog_MessageView_BBS_Sender>();
    sender->MessageTargetInfo = std::move(target);
    return openDialog(pages, sender, "UIPageMessageDialog_MessageView");
}

bool openHomeBoard(TQUIContentManager& pages, Observable<Vec3> tweenObservable) {
    auto sender = std::make_shared<UIPageMessageDialog_MessageView_MyPage_Sender>();
    sender->_tweenObservable = std::move(tweenObservable);
    return openDialog(pages, sender, "UIPageMessageDialog_MessageView");
}

// The caller makes this sender himself, so he can set `OnPostMessage` beforehand and read `Posted`
// afterwards.
bool openWriteDialog(TQUIContentManager& pages, Ref<UIPageMessageDialog_Write_Sender> sender) {
    return openDialog(pages, sender, "UIPageMessageDialog_Write");
}

bool openDeckViewer(TQUIContentManager& pages, Ref<UIPageMirvek_OtherUserDeckViewer_Sender> sender) {
    return pages.PageOpen(UIPageMirvek_OtherUserDeckViewer_Sender::RES_ID, {.stack = true, .sender = sender});
}

// `IsCharacterSelect` stays false, so the viewer asks for the main deck by user and mascot flag,
// and the deck codes go unused.
bool openDeckViewer(TQUIContentManager& pages, int userID, std::string userName, bool isMascot) {
    auto sender = std::make_shared<UIPageMirvek_OtherUserDeckViewer_Sender>();
    sender->TargetUserID = userID;
    sender->UserName = std::move(userName);
    sender->IsMascot = isMascot;
    return openDeckViewer(pages, sender);
}
