#include "views/units/locks/lock_on.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/records/api_error_code.hpp"
#include "core/records/chara.hpp"
#include "core/word_list.hpp"
#include "engine/ui/sprite.hpp"
#include "net/api/numbers_object.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

Task<bool> setLock(Handle<TQUIContentBase> page, std::vector<int> itemCodes, LockAction action) {
    std::vector<std::pair<int, int>> byPlace;
    for (int code : itemCodes) byPlace.emplace_back(byPlace.size(), code);
    const auto result = co_await loadResult<API_chara_setLock::result>(
        {{"item_codes", numbersObject(byPlace)}, {"action_div", int(action)}});
    if (!result) co_return false;
    if (!result->errorCode) {
        AppGNaviStaticParam::Instance()->LockCount = result->lockCount;
        co_return true;
    }
    if (result->errorCode == int(API_ERROR_CODE::A_OUT_OF_RANGE))
        co_await notice(page, WORD_LIST::CREATURE_DETAIL_UI_ERROR_REGIST_MAX_TITLE,
                        WORD_LIST::CREATURE_DETAIL_UI_ERROR_REGIST_MAX_MESSAGE);
    else
        co_await notice(page, WORD_LIST::NETWORK_ERROR_TITLE,
                        WORD_LIST::CREATURE_DETAIL_UI_ERROR_REGIST_FAILURE_MESSAGE);
    co_return false;
}

Task<bool> toggleLock(Handle<TQUIContentBase> page, Ref<API_common::charaInfo> unit) {
    const LockAction action = unit->OWNER_LOCK_FLG == int(LockAction::Lock) ? LockAction::Release : LockAction::Lock;
    const bool done = co_await setLock(page, {unit->ITEM_CODE}, action);
    if (done) unit->OWNER_LOCK_FLG = int(action);
    co_return done;
}

std::string lockCountText() {
    auto state = AppGNaviStaticParam::Instance();
    return formatText("{0}/{1}", state->LockCount, state->LockLimitCount);
}

void showLock(UISprite& sprite, int lockFlg) {
    sprite.setSprite(lockFlg == int(LockAction::Lock) ? "CharaFormationScreen_btn_06_on"
                                                      : "CharaFormationScreen_btn_06_off");
}
