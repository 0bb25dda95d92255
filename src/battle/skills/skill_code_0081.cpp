/*
 * Kills its targets and gives their values to the owner. The loop adds up HP, attack and speed
 * while the targets die; after a pause the owner receives the sum at once. Targets immune to
 * instant death survive and add nothing.
 */
#include "battle/flow/battle_context.hpp"
#include "battle/skills/detail_text.hpp"
#include "battle/skills/effect_table.hpp"

using namespace MGDef;
using enum SKILL::SKILL_EFFECT_DIV;

namespace SkillCode0081 {

/// Sacrifice: its targets die, and what they had goes to its owner.
class Entity : public Skill::ExecuteEntity {
    using ExecuteEntity::ExecuteEntity;

    Routine ExecuteAction(ChrList given) override {
        MGChrParam& owner = Owner();
        ParamAmounts sum;
        for (MGChrParam* target : GetTargets(given)) {
            if (target->getInstantDeathInvalidFlg()) {
                target->playEffect("RES_ID_EF2018");
                continue;
            }
            // Must be read before ReceiveDamage, which takes all of the target's HP.
            sum.hp += target->HpNow();
            sum.atk += target->ATK();
            sum.spd += target->SPD();
            target->CreateText(SKILL::DetailText::getSkillDetailStrWard(CODE0081_SACRIFICE));
            target->playEffect("RES_ID_EF1003");
            target->ReceiveDamage(target->HpNow(), ATTRIBUTE_IMPACT::NORMAL);
        }
        co_await Battle().WaitTime(0.3);
        if (sum.isAny()) {
            owner.playEffect("RES_ID_EF2001");
            Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_ABILITYUP");
            // Attack and speed raise the owner's base values, while HP only heal: two targets with
            // 100 HP and 20 attack each give 40 attack and a recovery of 200.
            owner.TOTAL_ATTACK += sum.atk;
            owner.TOTAL_SPEED += sum.spd;
            if (sum.hp > 0) owner.RecoveryHp(sum.hp);
        }
        co_await Battle().WaitTime(0.4);
    }
};

static const Skill::Effect<Entity> kind(CODE0081_SACRIFICE);

} // namespace SkillCode0081
