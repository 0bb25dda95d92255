/*
 * Gives a unit PARAM_1 charges for reflecting damage and logs their number on arrival. Each
 * decrementReflectCount call takes one off, until isEntityRemoveDelivered reports them used up.
 */
#include "battle/skills/skill_code_0043.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/skills/effect_table.hpp"
#include "core/word_list.hpp"

namespace SkillCode0043 {

static const Skill::Effect<Entity> kind(MGDef::SKILL::SKILL_EFFECT_DIV::CODE0043_DAMAGE_REFLECTION);

Entity::Entity(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info)
    : ContinuesEntity(owner, info), _reflect(info->PARAM_1) {}

// Accepts every target: no resistance is looked up here.
bool Entity::Arrive(MGChrParam& target) {
    target.playEffect("RES_ID_EF2022");
    Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_SHIELD");
    Battle().LogManager.AddBattleLog(
        &Owner(), &target, formatText(WORD_LIST::MAIN_GAME_LOG_REFLECTION, _reflect.Count()), LOG_TYPE::ABILITY);
    return true;
}

} // namespace SkillCode0043
