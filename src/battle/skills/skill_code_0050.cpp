/*
 * Kills its targets within one attack motion of the owner. The targets are chosen first, then the
 * motion starts, and the hits wait for its trigger. The owner goes back to idle only after the end
 * trigger.
 */
#include "battle/flow/battle_context.hpp"
#include "battle/skills/effect_table.hpp"

using namespace MGDef;

namespace SkillCode0050 {

/// Instant death: takes all HP, past shields, guts and whatever else saves from attacks. Only resistance helps.
class Entity : public Skill::ExecuteEntity {
    using ExecuteEntity::ExecuteEntity;

    Routine ExecuteAction(ChrList given) override {
        auto& battle = Battle();
        MGChrParam& owner = Owner();
        const ChrList targets = GetTargets(given);
        owner.setMotionStatus(owner.IsEnemy() ? CHARA3D_MOTION::ENEMY_ATTACK : CHARA3D_MOTION::PLAYER_ATTACK);
        owner.playEffect(owner.IsEnemy() ? "RES_ID_EF0998" : "RES_ID_EF0997");
        co_await battle.Triggered(owner, ANIMATION_TRIGGER::ATTACK_HIT);
        for (MGChrParam* target : targets) {
            // The choice was made before the wait for the hit, so a target may already be dead
            // here.
            if (target->IsDead()) continue;
            target->playEffect("RES_ID_EF1003");
            if (target->getInstantDeathInvalidFlg()) {
                target->playEffect("RES_ID_EF2018");
                continue;
            }
            // The damage is whatever HP are left: a unit at 320 receives 320. Dead and resistant
            // targets skip the pause below.
            target->ReceiveDamage(target->HpNow(), ATTRIBUTE_IMPACT::NORMAL);
            co_await battle.WaitTime(0.4);
        }
        co_await battle.Triggered(owner, ANIMATION_TRIGGER::ATTACK_END);
        owner.setMotionStatus(CHARA3D_MOTION::IDLE);
    }
};

static const Skill::Effect<Entity> kind(SKILL::SKILL_EFFECT_DIV::CODE0050_DEATH);

} // namespace SkillCode0050
