#include "ui/dialogs/check_typed.hpp"
#include "app/string_manager.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

Task<bool> checkTyped(Handle<TQUIContentBase> page, std::string text, std::string errorTitle) {
    using RESULT = StringManager::CHECK_RESULT;
    constexpr const char* faults[] = {"", "スペース以外の文字を入力して下さい", "入力された文字列は使用できません",
                                      "文字を入力して下さい"};
    RESULT result{};
    StringManager::checkNameString(text, [&](RESULT found, const std::string&) { result = found; });
    if (result != RESULT::NONE) co_await notice(page, errorTitle, faults[int(result)]);
    co_return result == RESULT::NONE;
}
