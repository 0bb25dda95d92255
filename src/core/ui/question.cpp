#include "core/ui/question.hpp"
#include "core/ui/tq_ui_content_manager.hpp"

Task<bool> question(Handle<TQUIContentBase> page, std::string message, std::string title) {
    auto asked = std::make_shared<YesNoSender>();
    asked->_title = std::move(title), asked->_message = std::move(message);
    co_await whenFree(page);
    if (!page->ContentRoot->PageOpenOverFrame("RES_ID_UIPAGECOMMON_YESNODIALOG", {.sender = asked})) co_return false;
    co_await until([asked] { return asked->IsAnswered() || asked->IsEnded(); });
    co_return asked->IsYes();
}
