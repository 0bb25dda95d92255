// Effects that change how often, and whom, their unit's attacks hit. The last one attached counts.
#include "battle/flow/battle_context.hpp"
#include "battle/skills/effect_table.hpp"

using enum MGDef::SKILL::SKILL_EFFECT_DIV;

namespace {

// AffectParam assigns PARAM_1 and does not add it: with a count of 2 and then one of 3 on the same
// unit, ChangeAtkCount ends at 3.
class ChangeAttackCount : public Skill::ContinuesEntity {
    using ContinuesEntity::ContinuesEntity;
    void AffectParam(MGChrParam& unit) override { unit.ChangeAtkCount = _info->PARAM_1; }
    bool Arrive(MGChrParam& target) override {
        // A count below 1 has an effect of its own, so 0 looks different from 1 or 2.
        target.playEffect(_info->PARAM_1 < 1 ? "RES_ID_EF2015" : "RES_ID_EF2014");
        Battle().PlaySound("RES_ID_SE_BATTLE_ABILITY_CHANGE_ATTACKOFNUMBER");
        return true;
    }
};

// Takes the new filter from `_referanceTargetCode`, not from a parameter, and overwrites whatever
// filter an earlier effect set.
class ChangeAttackRange : public Skill::ContinuesEntity {
    using ContinuesEntity::ContinuesEntity;
    void AffectParam(MGChrParam& unit) override { unit.CHANGE_TARGET_FILTER = _referanceTargetCode; }
    bool Arrive(MGChrParam& target) override {
        target.playEffect("RES_ID_EF2019");
        Battle().PlaySound("RES_ID_SE_BATTLE_ABILITY_CHANGE");
        return true;
    }
};

const Skill::Effect<ChangeAttackCount> changeAttackCount(CODE0031_CHANGE_ATTACK_COUNT);
const Skill::Effect<ChangeAttackRange> changeAttackRange(CODE0032_CHANGE_ATTACK_RANGE);

} // namespace
