/*
 * Gives a unit PARAM_1 guts charges and announces them. decrementGutsCount spends one, and
 * isEntityRemoveDelivered tells when they are used up.
 */
#include "battle/skills/skill_code_0052.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/skills/effect_table.hpp"
#include "core/word_list.hpp"

namespace SkillCode0052 {

static const Skill::Effect<Entity> kind(MGDef::SKILL::SKILL_EFFECT_DIV::CODE0052_GUTS);

Entity::Entity(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info)
    : ContinuesEntity(owner, info), _guts(info->PARAM_1) {}

bool Entity::Arrive(MGChrParam& target) {
    target.playEffect("RES_ID_EF2004");
    Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_SHIELD");
    // A count of 2 is written into the guts text; a count of 0 has no number to show, so the log
    // names the effect instead.
    const std::string text =
        _guts.Count() ? formatText(WORD_LIST::MAIN_GAME_LOG_GUTS, _guts.Count())
                      : formatText(WORD_LIST::MAIN_GAME_LOG_ERROR_STATE, WORD_LIST::MAIN_GAME_SKILL_CODE0052_EFFECT);
    Battle().LogManager.AddBattleLog(&Owner(), &target, text, LOG_TYPE::ABILITY);
    return true;
}

} // namespace SkillCode0052
