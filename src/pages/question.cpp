#include "pages/question.hpp"
#include "core/word_list.hpp"
#include "pages/tq_ui_content_manager.hpp"

Task<bool> question(Handle<TQUIContentBase> page, std::string message, std::string title, std::string yesText,
                    std::string noText) {
    auto asked = std::make_shared<YesNoSender>();
    asked->_title = title.empty() ? WORD_LIST::CONFIRMATION_TITLE : std::move(title);
    asked->_message = std::move(message);
    asked->_yesText = std::move(yesText), asked->_noText = std::move(noText);
    co_await whenFree(page);
    if (!page->ContentRoot->PageOpenOverFrame("RES_ID_UIPAGECOMMON_YESNODIALOG", {.sender = asked})) co_return false;
    co_await until([asked] { return asked->IsAnswered() || asked->IsEnded(); });
    co_return asked->IsYes();
}
