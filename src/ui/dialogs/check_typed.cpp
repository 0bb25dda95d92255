#include "ui/dialogs/check_typed.hpp"
#include "app/string_manager.hpp"
#include "core/word_list.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

Task<bool> checkTyped(Handle<TQUIContentBase> page, std::string text, std::string errorTitle) {
    using RESULT = StringManager::CHECK_RESULT;
    const char* const faults[] = {"", WORD_LIST::NAME_ENTRY_ERROR_MESSAGE_1, WORD_LIST::NAME_ENTRY_ERROR_MESSAGE_2,
                                  WORD_LIST::NAME_ENTRY_ERROR_MESSAGE_3};
    const RESULT result = StringManager::check(text);
    if (result != RESULT::NONE) co_await notice(page, errorTitle, faults[int(result)]);
    co_return result == RESULT::NONE;
}
