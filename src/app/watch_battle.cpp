#include "app/watch_battle.hpp"
#include "app/account_manager.hpp"
#include "app/battle_entry.hpp"
#include "app/watched_battles.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_system_manager.hpp"

/// Was he the guest there? Everybody else sits where the room's owner sat.
static bool wasGuest(const API_battle_getBattleInfo::result& battle) {
    return battle.enemyPlayerInfo && battle.enemyPlayerInfo->USER_ID == AccountManager::Instance().getUserId();
}

void enterAsSpectator(int battleID, Ref<API_battle_getBattleInfo::result> battle) {
    auto entry = std::make_shared<Competition_Data>();
    entry->BTType = BattleType::Watching;
    entry->BTID = battleID;
    entry->IsOwner = !wasGuest(*battle);
    entry->BattleInfo = battle;
    BattleEntry::Save(entry);
    TQUISystemManager::setScreenChange("RES_ID_UISCREENMAINGAME");
}

/// False during maintenance.
static Task<bool> enter(int battleID, bool watched) {
    const auto battle =
        co_await loadResult<API_battle_getBattleInfo::result>({{"battle_div", API_battle_getBattleInfo::WatchedBattle},
                                                               {"battle_id", battleID},
                                                               {"unviewed_flg", watched ? 0 : 1}});
    if (!battle) co_return false;
    enterAsSpectator(battleID, battle);
    co_return true;
}

Routine watchLinkedBattle(int battleID) { co_await enter(battleID, false); }

Routine watchBattle(int battleID) {
    const bool watched = bool(AppDataParser_WatchedBattleTbl::Instance().Parse("BATTLE_ID", std::to_string(battleID)));
    if (!co_await enter(battleID, watched) || watched) co_return;
    AppParsedInfo_WatchedBattleInfo row;
    row.watchedBattleID = battleID;
    row.Insert(true);
}
