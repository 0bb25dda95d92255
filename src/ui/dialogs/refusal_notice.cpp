#include "ui/dialogs/refusal_notice.hpp"
#include "core/word_list.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/screens.hpp"

Routine refusalNotice(Handle<TQUIContentBase> page) {
    return notice(page, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::SHOP_UI_GACHA_ERROR_NOTICE_MSG);
}

Task<bool> toldRefusal(Handle<TQUIContentBase> page, Ref<API_common::errorInfo> error) {
    if (!error || error->errorCode <= 0) co_return false;
    co_await notice(page, error->errorTitle, error->errorMessage);
    co_await whenFree(page);
    co_return true;
}

Task<bool> sentHome(Handle<TQUIContentBase> page, Ref<API_common::errorInfo> error) {
    if (!co_await toldRefusal(page, error)) co_return false;
    TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE, {.isForceSamePage = true}); // he may be there already
    co_return true;
}
