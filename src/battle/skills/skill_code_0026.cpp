#include "battle/flow/battle_context.hpp"
#include "battle/skills/effect_table.hpp"

namespace SkillCode0026 {

/// Bottom power: while its owner's HP are low, it raises base values, so many times in a battle.
class Entity : public Skill::ExecuteEntity {
    using ExecuteEntity::ExecuteEntity;

    Routine ExecuteAction(ChrList targets) override {
        const ParamAmounts amounts{0, _info->PARAM_2, _info->PARAM_3};
        const int hpLimit = _info->PARAM_1;
        const ChrList chosen = GetTargets(targets);
        if (!amounts.isAny() || hpLimit <= 0 || Owner().HpNow() > hpLimit || _info->SPECIAL_START_COUNT <= 0) co_return;
        for (MGChrParam* target : chosen) {
            target->playEffect("RES_ID_EF2016");
            target->TOTAL_ATTACK += std::max(amounts.atk, 0);
            target->TOTAL_SPEED += std::max(amounts.spd, 0);
            target->CreateText(amounts.Text('+'), TEXT_COLOR::RED);
            target->playEffect("RES_ID_EF2001");
            Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_ABILITYUP");
        }
        --_info->SPECIAL_START_COUNT; // shared: it counts for all runs of this effect
        co_await Battle().WaitTime(0.4);
    }
};

static const Skill::Effect<Entity> kind(MGDef::SKILL::SKILL_EFFECT_DIV::CODE0026_BOTTOM_POWER);

} // namespace SkillCode0026
