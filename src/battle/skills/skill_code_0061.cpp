/*
 * Announces on arrival which ailments its target resists. The code is read from PARAM_1 by
 * StatusErrorDiv, and one text serves both the display and the log.
 */
#include "battle/skills/skill_code_0061.hpp"
#include "battle/flow/battle_context.hpp"
#include "battle/skills/detail_text.hpp"
#include "battle/skills/effect_table.hpp"
#include "core/word_list.hpp"
#include <fmt/format.h>

using namespace MGDef::SKILL;
using enum SKILL_EFFECT_DIV;

namespace SkillCode0061 {

static const Skill::Effect<Entity> kind(CODE0061_REGIST_CONDITIONERROR);

bool Entity::Arrive(MGChrParam& target) {
    // `NONE` covers all ailments, so the effect's general name is shown; for a single code the
    // ailment's name comes first, followed by the resistance word.
    const auto text = StatusErrorDiv() == STATUSERROR_CODE::NONE
                          ? std::string(DetailText::getSkillDetailStrWard(CODE0061_REGIST_CONDITIONERROR))
                          : fmt::format("{}{}", DetailText::getStatusErrorTypeWard(StatusErrorDiv()),
                                        WORD_LIST::MAIN_GAME_SKILL_RESIST);
    target.CreateText(text);
    Battle().LogManager.AddBattleLog(&Owner(), &target, text, LOG_TYPE::ABILITY);
    target.playEffect("RES_ID_EF2020");
    Battle().PlaySound("RES_ID_SE_BATTLE_ABILITY_RESISTANCE");
    return true;
}

} // namespace SkillCode0061
