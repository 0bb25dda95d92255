/*
 * Applies the effect of one item to the unit that picked it up. Dead units get nothing, and the
 * others are first awaited until they stand by. Each case shows its effect and changes the unit at
 * once; most then share the short wait at the end.
 */
#include "battle/flow/actions.hpp"
#include "battle/flow/battle_context.hpp"
#include "core/word_list.hpp"

using namespace MGDef;
using engine::Routine;

// The item is taken by value, so the routine keeps its own copy while it waits.
Routine MGAction_Item(MGChrParam& unit, MGChrItemEffect item) {
    auto& battle = unit.Battle();
    if (unit.IsDead()) co_return;
    co_await engine::until([&] { return unit.IsStandby(); });

    const int value = item.ItemData().EFFECT_VALUE;
    auto show = [&](const char* effect, const char* sound, const char* label) {
        unit.playEffect(effect);
        battle.PlaySound(sound);
        unit.CreateText(label);
    };
    auto up = [&](const char* label) { show("RES_ID_EF2001", "RES_ID_SE_BATTLE_BUFF_ABILITYUP", label); };
    auto down = [&](const char* label) { show("RES_ID_EF2002", "RES_ID_SE_BATTLE_BUFF_ABILITYDOWN", label); };
    switch (item.Type()) {
    case ITEM_TYPE::SKILL_CHAGE:
        // An awakened unit gains no charge: the item passes without effect, text or wait.
        if (unit.IsAwake()) co_return;
        unit.playEffect("RES_ID_EF4002");
        unit.AddChagePoint(value);
        unit.CreateText(WORD_LIST::MAIN_GAME_ITEM_CHAGE);
        co_await battle.WaitTime(1);
        co_return;
    case ITEM_TYPE::ATK_UP:
        up(WORD_LIST::MAIN_GAME_ITEM_ATK_UP);
        unit.TOTAL_ATTACK += value;
        break;
    case ITEM_TYPE::ATK_DOWN:
        down(WORD_LIST::MAIN_GAME_ITEM_ATK_DOWN);
        // A loss that would bring attack to 0 or below is dropped whole, not cut down. From 100,
        // an item of 30 leaves 70, but one of 100 or 120 leaves 100. The text appears in any case;
        // speed below works the same way.
        if (value < unit.TOTAL_ATTACK) unit.TOTAL_ATTACK -= value;
        break;
    case ITEM_TYPE::SPD_UP:
        up(WORD_LIST::MAIN_GAME_ITEM_SPD_UP);
        unit.TOTAL_SPEED += value;
        break;
    case ITEM_TYPE::SPD_DOWN:
        down(WORD_LIST::MAIN_GAME_ITEM_SPD_DOWN);
        if (value < unit.TOTAL_SPEED) unit.TOTAL_SPEED -= value;
        break;
    case ITEM_TYPE::HEAL:
        unit.playEffect("RES_ID_EF2003");
        battle.PlaySound("RES_ID_SE_BATTLE_BUFF_HEAL");
        unit.RecoveryHp(value);
        // Counts the item's value, not the HP the unit was actually missing.
        if (!unit.IsEnemy() && value > 0) battle.MasteryManager.AddMasteryPoint(MASTERY_DIV::RECOVERY_HP, value);
        break;
    case ITEM_TYPE::DAMEGE:
        unit.playEffect("RES_ID_EF3004");
        unit.ReceiveDamage(value, ATTRIBUTE_IMPACT::NORMAL);
        unit.CreateDamageText(value, ATTRIBUTE_IMPACT::NORMAL);
        // The damage has no attacker, so the request names no targets.
        battle.PhaseManager.SetSkillRequest(SKILL::TIMING_CODE::NOW_SUFFER_DAMAGE, unit, {});
        break;
    default: co_return;
    }
    co_await battle.WaitTime(0.4);
}
