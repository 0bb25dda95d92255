/*
 * Puts the ailment given by PARAM_1 on the targets that do not resist it, passing EndCount on to
 * StatusError::give. Ailments given to enemies are counted and credited as mastery points in one
 * call at the end.
 */
#include "battle/flow/battle_context.hpp"
#include "battle/skills/detail_text.hpp"
#include "battle/skills/effect_table.hpp"
#include "battle/skills/status_error.hpp"
#include "core/word_list.hpp"

using namespace MGDef::SKILL;
using enum SKILL_EFFECT_DIV;

namespace SkillCode0060 {

/// Gives an ailment to whoever does not resist it.
class Entity : public Skill::ExecuteEntity {
    using ExecuteEntity::ExecuteEntity;

    Routine ExecuteAction(ChrList targets) override {
        const auto code = STATUSERROR_CODE(_info->PARAM_1);
        const auto word = DetailText::getStatusErrorTypeWard(code);
        int given = 0;
        for (MGChrParam* target : GetTargets(targets)) {
            // Leaves before the log entry and the count, so a resistant target shows its
            // resistance and earns nothing.
            if (target->checkResistance(code)) {
                target->CreateText(DetailText::getSkillDetailStrWard(CODE0061_REGIST_CONDITIONERROR));
                target->playEffect("RES_ID_EF2020");
                Battle().PlaySound("RES_ID_SE_BATTLE_ABILITY_RESISTANCE");
                continue;
            }
            target->CreateText(word);
            StatusError::give(*target, code, EndCount());
            Battle().LogManager.AddBattleLog(&Owner(), target, formatText(WORD_LIST::MAIN_GAME_LOG_ERROR_STATE, word),
                                             LOG_TYPE::ABILITY);
            // Only enemies count: an ailment that lands on three enemies and one player unit gives
            // 3 points.
            if (target->IsEnemy()) ++given;
        }
        if (given > 0) Battle().MasteryManager.AddMasteryPoint(MGDef::MASTERY_DIV::STATUS_ERROR, given);
        co_await Battle().WaitTime(0.4);
    }
};

static const Skill::Effect<Entity> kind(CODE0060_ADD_CONDITIONERROR);

} // namespace SkillCode0060
