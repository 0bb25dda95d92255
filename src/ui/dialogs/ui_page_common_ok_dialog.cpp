#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/dialog_message.hpp"

COMPONENT(UIPageCommon_OkDialog)

void UIPageCommon_OkDialog::describe(Describe<UIPageCommon_OkDialog> d) {
    d.field("_titleLabel", &UIPageCommon_OkDialog::_titleLabel)
        .field("_messageLabel", &UIPageCommon_OkDialog::_messageLabel);
}

bool UIPageCommon_OkDialog::openDialog(TQUIContentManager& pages, std::string title, std::string message, bool allClose,
                                       std::function<void()> callback, std::string resIDName) {
    auto sender = std::make_shared<Sender>();
    sender->_title = title;
    sender->_message = message;
    sender->_callback = std::move(callback);
    sender->_allClose = allClose;
    sender->_resIDName = std::move(resIDName);
    return openDialogOrLog(pages, RES_ID_DIALOG, sender,
                           "UIPageCommon_OkDialog.openDialog: ダイアログのオープンに失敗 title=" + title +
                               ", msg=" + message);
}

Routine UIPageCommon_OkDialog::UIInit() {
    sender = NeedSenderObject<Sender>();
    setDialogTexts(*_titleLabel, *_messageLabel, sender->_title, sender->_message);
    co_await nextFrame();
}

void UIPageCommon_OkDialog::UIButtonClicked(engine::UIButton& button) {
    if (button.name() != "btOk") return;
    if (!sender->_resIDName.empty())
        ContentRoot->PageOpen(sender->_resIDName);
    else if (sender->_allClose)
        ContentRoot->BackPageAll();
    else
        Close();
}

Routine notice(Handle<TQUIContentBase> page, std::string title, std::string message) {
    auto gone = std::make_shared<bool>();
    co_await whenFree(page);
    if (UIPageCommon_OkDialog::openDialog(*page->ContentRoot, title, message, false, [gone] { *gone = true; }))
        co_await until([gone] { return *gone; });
}
