/*
 * Announces a damage limit on its target with effect and sound; the cap itself is PARAM_1, which
 * DamageLimit hands to callers.
 */
#include "battle/skills/skill_code_0042.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/skills/effect_table.hpp"

namespace SkillCode0042 {

static const Skill::Effect<Entity> kind(MGDef::SKILL::SKILL_EFFECT_DIV::CODE0042_DAMAGE_REDUCE);

bool Entity::Arrive(MGChrParam& target) {
    target.playEffect("RES_ID_EF2001");
    Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_ABILITYUP");
    return true;
}

} // namespace SkillCode0042
