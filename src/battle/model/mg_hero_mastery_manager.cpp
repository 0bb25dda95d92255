/*
 * Takes the goal and the points so far from the battle record, then counts matching deeds and
 * words a notice for each addition.
 */
#include "battle/flow/battle_context.hpp"
#include "core/word_list.hpp"

MGHeroMasteryManager::MGHeroMasteryManager(BattleContext& battle) : _battle(battle) {
    auto& info = battle.Record().heroLevelUpInfo;
    // Without this record the maximum stays 0, so AddMasteryPoint returns before it dereferences
    // the record.
    if (!info) return;
    for (auto& entry : battle.Record().deckInfo)
        if (entry->charaInfo->ITEM_CODE == info->HERO_ITEM_CODE) _currentPoint = entry->charaInfo->INTERVAL_GET_EXP;
    _maxPoint = info->REQUIRE_EXP;
    _div = MGDef::MASTERY_DIV(info->LEVEL_UP_DIV);
}

void MGHeroMasteryManager::AddMasteryPoint(MGDef::MASTERY_DIV div, int value) {
    if (_battle.BattleData.BTType != BattleType::PvP || div != _div || _currentPoint >= _maxPoint) return;
    _currentPoint += value;
    auto& info = *_battle.Record().heroLevelUpInfo;
    _notices.push_back(
        formatText(WORD_LIST::HERO_MASTERY_OBJECTIVE_B, info.DETAIL_TEXT, _currentPoint, _maxPoint, info.UNIT_NAME));
}
