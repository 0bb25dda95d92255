/*
 * Heals each target by PARAM_1 and logs it, then credits the healing done on the player's side in
 * one sum and pauses once for all targets.
 */
#include "battle/flow/battle_context.hpp"
#include "battle/skills/effect_table.hpp"
#include "core/word_list.hpp"

namespace SkillCode0022 {

/// Recovery.
class Entity : public Skill::ExecuteEntity {
    using ExecuteEntity::ExecuteEntity;

    Routine ExecuteAction(ChrList targets) override {
        const int value = _info->PARAM_1;
        int recovered = 0;
        for (MGChrParam* target : GetTargets(targets)) {
            target->playEffect("RES_ID_EF2003");
            Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_HEAL");
            target->RecoveryHp(value);
            Battle().LogManager.AddBattleLog(&Owner(), target, formatText(WORD_LIST::MAIN_GAME_LOG_RECOVERY, value),
                                             LOG_TYPE::ABILITY);
            // Counts the nominal value, not the HP really gained: two player units healed by 50
            // add 100, even if one was almost full.
            if (!target->IsEnemy()) recovered += value;
        }
        if (recovered > 0) Battle().MasteryManager.AddMasteryPoint(MGDef::MASTERY_DIV::RECOVERY_HP, recovered);
        co_await Battle().WaitTime(0.4);
    }
};

static const Skill::Effect<Entity> kind(MGDef::SKILL::SKILL_EFFECT_DIV::CODE0022_RECOVERY);

} // namespace SkillCode0022
