/*
 * Asks a yes/no question whose text can be replaced while it is open. openDialog packs its
 * arguments into a sender, opens the dialog with it and remembers it weakly; setMessage writes
 * into that sender, and UIUpdate copies the message to the label. The sender is the only link
 * between them, so a new text shows at the next UIUpdate.
 */
#include "features/home/dialogs/ui_page_mypage_create_instant_yes_no_dialog.hpp"
#include "engine/ui/label.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/dialog.hpp"

using Dialog = UIPageMypage_CreateInstantYesNoDialog;
COMPONENT(UIPageMypage_CreateInstantYesNoDialog)

static std::weak_ptr<YesNoSender> lastOpened;

bool Dialog::openDialog(TQUIContentManager& pages, std::string title, std::string message, std::string processingID,
                        std::function<void(bool)> callback, std::string yesText, std::string noText,
                        std::function<void()> deleteCallBack) {
    auto sender = std::make_shared<Sender>();
    // Title and message are copied, not moved, as the log text below still needs them.
    sender->_title = title;
    sender->_message = message;
    sender->_processingID = std::move(processingID);
    sender->_callback = std::move(callback);
    sender->_yesText = std::move(yesText);
    sender->_noText = std::move(noText);
    sender->_deleteCallBack = std::move(deleteCallBack);
    const bool opened =
        openDialogOrLog(pages, RES_ID_DIALOG, sender,
                        "UIPageMypage_CreateInstantYesNoDialog.openDialog: ダイアログのオープンに失敗 title=" + title +
                            ", msg=" + message);
    // A failed opening leaves the earlier question as the one that setMessage reaches.
    if (opened) lastOpened = sender;
    return opened;
}

void Dialog::setMessage(std::string message) {
    // Once nobody holds the sender any more, lock() gives null and the message is dropped.
    if (auto sender = lastOpened.lock()) sender->_message = std::move(message);
}

void Dialog::UIUpdate() {
    if (sender) _messageLabel->setText(sender->_message);
}
