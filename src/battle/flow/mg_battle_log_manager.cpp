/*
 * Collects the entries of the battle log, turning units into icon and frame names at once, so that
 * no entry refers to a unit later.
 */
#include "battle/flow/battle_context.hpp"
#include <fmt/format.h>

MGBattleLogManager::MGBattleLogManager(BattleContext& battle)
    : _battle(battle), _logTurn(battle.Record().lastTurn + 1) {}

void MGBattleLogManager::AddBattleLog(const MGChrParam* trigger, const MGChrParam* target, std::string text,
                                      LOG_TYPE type) {
    auto icon = [](const MGChrParam* unit) { return unit ? "RES_ID_" + unit->ChrImgPath() : ""; };
    auto frame = [](const MGChrParam* unit) {
        // An enemy's hero gives `_02_01`, a player's other unit `_01_02`.
        return unit ? fmt::format("MaingameScreen_thumb_log_frame_0{}_0{}", unit->IsEnemy() ? 2 : 1,
                                  unit->IsHero() ? 1 : 2)
                    : "";
    };
    const bool isGuardian = type == LOG_TYPE::GUARDIAN;
    // A guardian's entry shows no trigger unit, and `_isEnemy` stays false.
    if (isGuardian) trigger = nullptr;
    _battleLogList.push_back({icon(trigger), icon(target), frame(trigger), frame(target), std::move(text),
                              type == LOG_TYPE::NONE ? "" : fmt::format("MaingameScreen_ico_log_0{}", int(type)),
                              trigger && trigger->IsEnemy(), isGuardian});
}

void MGBattleLogManager::CleanUpBattleLog() {
    // The first turn played here has nothing before it. With `lastTurn` 4 the log starts at 5 and
    // is left alone in turn 5; turn 6 clears it and makes it 6.
    if (_battle.BattleInfo.TurnCount() == _battle.Record().lastTurn + 1) return;
    _battleLogList.clear();
    ++_logTurn;
}
