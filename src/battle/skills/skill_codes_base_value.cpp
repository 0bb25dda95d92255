// Effects that change base values for the rest of the battle.
#include "battle/flow/battle_context.hpp"
#include "battle/skills/effect_table.hpp"

using enum MGDef::SKILL::SKILL_EFFECT_DIV;

namespace {

// The common frame: each target gets the visual effect and then its Change, and one pause follows
// for all of them. Derived classes supply only Change.
class Entity : public Skill::ExecuteEntity {
    using ExecuteEntity::ExecuteEntity;

    Routine ExecuteAction(ChrList targets) override {
        for (MGChrParam* target : GetTargets(targets)) {
            target->playEffect("RES_ID_EF2016");
            Change(*target);
        }
        co_await Battle().WaitTime(0.4);
    }

protected:
    virtual void Change(MGChrParam& target) = 0;
};

/// Values that follow from other units, chosen anew for each target.
class RefarenceParam : public Entity {
    using Entity::Entity;
    void Change(MGChrParam& target) override {
        // Starts from the target's present values, so whatever getReferenceParam leaves alone is
        // written back unchanged.
        ParamAmounts values{target.TOTAL_HP, target.TOTAL_ATTACK, target.TOTAL_SPEED};
        getReferenceParam(MGDef::SKILL::PARAM_CHANGE_DIV(_info->PARAM_1), values);
        target.TOTAL_HP = values.hp;
        target.TOTAL_ATTACK = values.atk;
        target.TOTAL_SPEED = values.spd;
    }
};

class ParamBaseChange : public Entity {
    using Entity::Entity;
    void Change(MGChrParam& target) override {
        const auto amounts = ParamAmounts::of(*_info);
        // The lower bound of 0 keeps a negative amount from reducing a value: -5 HP and 10 attack
        // change only the attack. Current HP are not touched.
        target.TOTAL_HP += std::max(amounts.hp, 0);
        target.TOTAL_ATTACK += std::max(amounts.atk, 0);
        target.TOTAL_SPEED += std::max(amounts.spd, 0);
    }
};

class SetParam : public Entity {
    using Entity::Entity;
    void Change(MGChrParam& target) override {
        const auto values = ParamAmounts::of(*_info);
        // An amount of 0 or less means that this value stays as it is.
        if (values.atk > 0) target.TOTAL_ATTACK = values.atk;
        if (values.spd > 0) target.TOTAL_SPEED = values.spd;
        if (values.hp <= 0) return;
        target.TOTAL_HP = values.hp;
        // Current HP are cut to the new total but not raised: 80 HP become 50 under a total of 50,
        // and stay 80 under one of 200.
        target.SetHpNow(std::min(target.HpNow(), values.hp));
    }
};

const Skill::Effect<RefarenceParam> refarenceParam(CODE0023_REFARENCE_PARAM);
const Skill::Effect<ParamBaseChange> paramBaseChange(CODE0024_PARAM_BASE_CHANGE);
const Skill::Effect<SetParam> setParam(CODE0025_SET_PARAM);

} // namespace
