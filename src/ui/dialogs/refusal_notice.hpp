#pragma once
#include "core/word_list.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

/// Tells the player that the server hasn't done what he asked, where there is no more to say about it.
inline Routine refusalNotice(Handle<TQUIContentBase> page) {
    return notice(page, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::SHOP_UI_GACHA_ERROR_NOTICE_MSG);
}
