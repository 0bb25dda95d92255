// Effects on the charge gauges of units and the cross-fire gauge of a side.
#include "battle/flow/battle_context.hpp"
#include "battle/skills/detail_text.hpp"
#include "battle/skills/effect_table.hpp"

using namespace MGDef::SKILL;
using enum SKILL_EFFECT_DIV;

namespace {

/// Only one without an end acts. One with an end stays on its targets, counts down and changes nothing.
class GaugeEntity : public Skill::ContinuesEntity {
    using ContinuesEntity::ContinuesEntity;
    ENDTIMING_MODE EndMode() const override {
        return IsEternity() ? ENDTIMING_MODE::EXECUTE : ENDTIMING_MODE::CONTINUES;
    }
    bool Arrive(MGChrParam&) override { return true; }
};

template <void (MGChrParam::*change)(int)> class ChargeGauge : public GaugeEntity {
    using GaugeEntity::GaugeEntity;
    Routine ExecuteAction(ChrList targets) override {
        for (MGChrParam* target : GetTargets(targets)) (target->*change)(_info->PARAM_1);
        co_await Battle().WaitTime(0.4);
    }
};

/// This one acts in both forms.
class CrossfireGaugeUp : public GaugeEntity {
    using GaugeEntity::GaugeEntity;
    Routine AffectAction(ChrList) override {
        Battle().BattleInfo.AddCrossFirePoint(_info->PARAM_1, Owner().IsEnemy());
        Owner().playEffect("RES_ID_EF2001");
        Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_ABILITYUP");
        co_await Battle().WaitTime(0.4);
    }
    Routine ExecuteAction(ChrList) override {
        Owner().CreateText(DetailText::getSkillDetailStrWard(CODE0036_CROSSFIRE_GAUGE_UP));
        return AffectAction({});
    }
};

const Skill::Effect<ChargeGauge<&MGChrParam::AddChagePoint>> chargeUp(CODE0034_CHANGE_CHARGE_GAUGE);
const Skill::Effect<ChargeGauge<&MGChrParam::DecrementChagePoint>> chargeDown(CODE0035_DECREMENT_CHARGE_GAUGE);
const Skill::Effect<CrossfireGaugeUp> crossfireGaugeUp(CODE0036_CROSSFIRE_GAUGE_UP);

} // namespace
