/*
 * Brings the first unit of a side's reserve onto the field after another has departed. It ends
 * without effect if the reserve is empty or no panel is free.
 */
#include "battle/flow/actions.hpp"
#include "battle/flow/battle_context.hpp"
#include "core/word_list.hpp"

using namespace MGDef;
using engine::Routine;

Routine MGAction_CharacterEntry(MGChrParam& departed) {
    auto& battle = departed.Battle();
    auto& info = battle.BattleInfo;
    const bool isEnemy = departed.IsEnemy();
    if (info.Reserve(isEnemy).empty()) co_return;

    const Panels free = battle.StageInfo.freePanels(isEnemy);
    if (free.empty()) co_return; // nobody can enter a full field
    // The newcomer takes the departed unit's panel if that is free. Only otherwise is a number
    // drawn, so `NetworkRandom` advances in that case alone.
    const int panel = free.has(departed.FieldNumber()) ? departed.FieldNumber()
                                                       : free[battle.NetworkRandom.GetRangeNumber(0, free.size())];

    MGChrParam& unit = *info.Reserve(isEnemy).front();
    info.AddFieldParam(unit, UNIT_ENTRY_STATE::SUMMON);
    unit.SetFieldNumber(panel);
    battle.View().CreateCharacterWork(unit);
    // The unit needs its panel number before the field's tables are rebuilt from the units.
    battle.StageInfo.UpdateFieldDic();
    battle.StageInfo.UpdateFieldRideFlg();
    info.DeleteReserveParam(unit);
    battle.View().setActive(unit, true);
    battle.LogManager.AddBattleLog(&unit, nullptr, WORD_LIST::MAIN_GAME_LOG_RESERVE, LOG_TYPE::RESERVE);
    if (isEnemy) co_await battle.View().EnemyEntryEffect(unit);

    battle.StageInfo.ReflectionFieldItem(unit);
    unit.ExecuteItemEffect();
    co_await engine::until([&] { return info.IsStandby(); });
    co_await battle.View().SetReserveIconList(isEnemy);
}
