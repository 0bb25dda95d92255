#include "ui/dialogs/ui_page_common_yes_no_dialog.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/dialog_message.hpp"

COMPONENT(UIPageCommon_YesNoDialog)
COMPONENT(UIPageCommon_YesNoDialogAddSub)
COMPONENT(UIPageCommon_3OptionsDialog)

void UIPageCommon_YesNoDialog::describe(Describe<UIPageCommon_YesNoDialog> d) {
    d.field("_titleLabel", &UIPageCommon_YesNoDialog::_titleLabel)
        .field("_messageLabel", &UIPageCommon_YesNoDialog::_messageLabel)
        .field("_yesLabel", &UIPageCommon_YesNoDialog::_yesLabel)
        .field("_noLabel", &UIPageCommon_YesNoDialog::_noLabel);
}

void UIPageCommon_YesNoDialogAddSub::describe(Describe<UIPageCommon_YesNoDialogAddSub> d) {
    d.base<UIPageCommon_YesNoDialog>().field("_subLabel", &UIPageCommon_YesNoDialogAddSub::_subLabel);
}

void UIPageCommon_3OptionsDialog::describe(Describe<UIPageCommon_3OptionsDialog> d) {
    d.field("_titleLabel", &UIPageCommon_3OptionsDialog::_titleLabel)
        .field("_messageLabel", &UIPageCommon_3OptionsDialog::_messageLabel)
        .field("_rightLabel", &UIPageCommon_3OptionsDialog::_rightLabel)
        .field("_leftLabel", &UIPageCommon_3OptionsDialog::_leftLabel)
        .field("_cancelLabel", &UIPageCommon_3OptionsDialog::_cancelLabel);
}

namespace {

/// Arguments with what all of them have.
template <class Sender> Ref<Sender> asking(std::string title, std::string message, std::string processingID,
                                           std::function<void(bool)> callback, std::function<void()> deleteCallBack) {
    auto sender = std::make_shared<Sender>();
    sender->_title = std::move(title);
    sender->_message = std::move(message);
    sender->_processingID = std::move(processingID);
    sender->_callback = std::move(callback);
    sender->_deleteCallBack = std::move(deleteCallBack);
    return sender;
}

/// `opener` and `more` stand round the log's line when it can't.
bool open(TQUIContentManager& pages, const char* resID, Ref<YesNoSender> sender, const std::string& opener,
          const std::string& more = {}) {
    return openDialogOrLog(pages, resID, sender,
                           opener + "ダイアログのオープンに失敗 title=" + sender->_title + ", msg=" + sender->_message +
                               more);
}

void writeGiven(Handle<UILabel> label, const std::string& text) {
    if (!text.empty()) label->setText(text);
}

} // namespace

bool UIPageCommon_YesNoDialog::openDialog(TQUIContentManager& pages, std::string title, std::string message,
                                          std::string processingID, std::function<void(bool)> callback,
                                          std::string yesText, std::string noText,
                                          std::function<void()> deleteCallBack) {
    auto sender = asking<Sender>(title, message, processingID, callback, deleteCallBack);
    sender->_yesText = yesText;
    sender->_noText = noText;
    return open(pages, RES_ID_DIALOG, sender, "UIPageCommon_YesNoDialog.openDialog: ");
}

bool UIPageCommon_YesNoDialogAddSub::openDialog(TQUIContentManager& pages, std::string title, std::string message,
                                                std::string subMessage, std::string processingID,
                                                std::function<void(bool)> callback, std::string yesText,
                                                std::string noText, std::function<void()> deleteCallBack) {
    auto sender = asking<Sender>(title, message, processingID, callback, deleteCallBack);
    sender->_subMessage = subMessage;
    sender->_yesText = yesText;
    sender->_noText = noText;
    return open(pages, RES_ID_DIALOG, sender, "UIPageCommon_YesNoDialogAddSub: ", ", msgsub=" + subMessage);
}

Task<bool> UIPageCommon_YesNoDialogAddSub::ask(Handle<TQUIContentBase> page, std::string title, std::string message,
                                               std::string subMessage, std::string yesText, std::string noText) {
    auto sender = asking<Sender>(title, message, {}, {}, {});
    sender->_subMessage = subMessage;
    sender->_yesText = yesText;
    sender->_noText = noText;
    sender->_comesByItself = true;
    co_await dialog(page, RES_ID_DIALOG, sender);
    co_return sender->IsYes();
}

bool UIPageCommon_3OptionsDialog::openDialog(TQUIContentManager& pages, std::string title, std::string message,
                                             std::string processingID, std::function<void(bool)> callback,
                                             std::string rightText, std::string leftText, std::string cancelText,
                                             std::function<void()> deleteCallBack) {
    auto sender = asking<Sender>(title, message, processingID, callback, deleteCallBack);
    sender->_rightText = rightText;
    sender->_leftText = leftText;
    sender->_cancelText = cancelText;
    return open(pages, RES_ID_DIALOG, sender, "UIPageCommon_3OptionsDialog: ");
}

Routine UIPageCommon_YesNoDialog::UIInit() {
    sender = NeedSenderObject<Sender>();
    _titleLabel->setText(sender->_title);
    setDialogMessage(*_messageLabel, sender->_message);
    writeGiven(_yesLabel, sender->_yesText);
    writeGiven(_noLabel, sender->_noText);
    co_await nextFrame();
}

void UIPageCommon_YesNoDialog::UIButtonClicked(engine::UIButton& button) {
    if (button.name() != "btOk" && button.name() != "btNo") return;
    Close();
    sender->Answer(button.name() == "btOk");
}

Routine UIPageCommon_YesNoDialogAddSub::UIInit() {
    setDialogMessage(*_subLabel, NeedSenderObject<Sender>()->_subMessage);
    return UIPageCommon_YesNoDialog::UIInit();
}

Routine UIPageCommon_3OptionsDialog::UIInit() {
    auto sender = NeedSenderObject<Sender>();
    _titleLabel->setText(sender->_title);
    setDialogMessage(*_messageLabel, sender->_message);
    writeGiven(_rightLabel, sender->_rightText);
    writeGiven(_leftLabel, sender->_leftText);
    writeGiven(_cancelLabel, sender->_cancelText);
    co_await nextFrame();
}

void UIPageCommon_3OptionsDialog::UIButtonClicked(engine::UIButton& button) {
    const std::string& name = button.name();
    if (name != "btRight" && name != "btLeft" && name != "btCancel") return;
    Close();
    if (name != "btCancel") NeedSenderObject<Sender>()->Answer(name == "btRight");
}
