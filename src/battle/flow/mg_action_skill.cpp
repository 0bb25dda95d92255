/*
 * Runs the queued actions of a single unit: a whole skill, one entity of a skill, or plain damage.
 * All three wait until the unit stands by, so that they don't cut into a motion. Dead units are
 * passed over, except for a skill started with `dead` set.
 */
#include "battle/flow/actions.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/skills/detail_text.hpp"

using namespace MGDef;
using engine::Routine;
using enum SKILL::SKILL_EFFECT_DIV;

Routine MGAction_Skill(MGChrParam& owner, Skill::SkillRef skill, ChrList targets, DeadSkill dead) {
    auto& battle = owner.Battle();
    if (owner.IsDead() && !dead) co_return;
    co_await engine::until([&] { return owner.IsStandby(); });
    // Checked after the wait, so it is the state at the moment of acting that counts.
    if (!battle.BattleInfo.CheckSkillConditions(owner, skill->ConditionsDiv())) co_return;
    // An ordinary attack is requested with `SKILL_DIV::NONE` and so writes no ability entry.
    if (const std::string text = skill->GetDetailText(); skill->Div() != SKILL::SKILL_DIV::NONE && !text.empty())
        battle.LogManager.AddBattleLog(&owner, nullptr, text, LOG_TYPE::ABILITY);

    auto entities = skill->GetEntityList();
    for (auto& entity : entities) {
        auto kind = entity->SkillEffectDiv();
        // Attacks and bottom power are not announced; the search goes on to the first entity of
        // another kind.
        if (kind == CODE0010_ATTACK || kind == CODE0026_BOTTOM_POWER) continue;
        owner.playEffect("RES_ID_EF1015");
        owner.CreateText(SKILL::DetailText::getSkillDetailStrWard(kind));
        co_await battle.WaitTime(0.5);
        break; // only the first one is announced
    }
    // One after another, each awaited, so later entities work on what earlier ones left behind.
    for (auto& entity : entities) co_await entity->Run(targets);
}

Routine MGAction_Entity(Skill::EntityRef entity, ChrList targets) {
    MGChrParam& owner = entity->Owner();
    if (owner.IsDead()) co_return;
    co_await engine::until([&] { return owner.IsStandby(); });
    co_await entity->ExecuteAction(std::move(targets));
}

// `effectName` may be empty; then only the number is shown.
Routine MGAction_Damage(MGChrParam& unit, int damage, std::string effectName) {
    if (unit.IsDead()) co_return;
    co_await engine::until([&] { return unit.IsStandby(); });
    if (!effectName.empty()) unit.playEffect(effectName);
    unit.CreateDamageText(damage, ATTRIBUTE_IMPACT::NORMAL);
    unit.ReceiveDamage(damage, ATTRIBUTE_IMPACT::NORMAL);
}
