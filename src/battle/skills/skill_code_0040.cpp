/*
 * Puts a shield with PARAM_1 charges on a unit. Arrive shows and logs the count, shieldDamage
 * spends a charge for a hit, and isEntityRemoveDelivered turns true once they are used up.
 */
#include "battle/skills/skill_code_0040.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/skills/effect_table.hpp"
#include "core/word_list.hpp"

using enum MGDef::SKILL::SKILL_EFFECT_DIV;

namespace SkillCode0040 {

static const Skill::Effect<Entity> kind(CODE0040_SET_SHIELD);

Entity::Entity(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info)
    : ContinuesEntity(owner, info), _defence(info->PARAM_1) {}

bool Entity::Arrive(MGChrParam& target) {
    target.playEffect("RES_ID_EF2011");
    Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_SHIELD");
    Battle().LogManager.AddBattleLog(&Owner(), &target, formatText(WORD_LIST::MAIN_GAME_LOG_SHIELD, getDeffenceCount()),
                                     LOG_TYPE::ABILITY);
    return true;
}

// The result is 1 however strong the hit was. A unit of the player's side also earns a mastery
// point for it.
int shieldDamage(MGChrParam& target) {
    if (auto* shield = target.GetSelectEntity<Entity>(CODE0040_SET_SHIELD)) shield->decrementDeffenceCount();
    if (!target.IsEnemy()) target.Battle().MasteryManager.AddMasteryPoint(MGDef::MASTERY_DIV::SEALED_PROTECT);
    return 1;
}

} // namespace SkillCode0040
