/*
 * Raises HP, attack and speed of a unit. The amounts come from the effect's info, pass through
 * getReferenceParam in Prepare, are shown by Arrive and added by AffectParam; `_amounts` carries
 * them from step to step.
 */
#include "battle/flow/battle_context.hpp"
#include "battle/skills/detail_text.hpp"
#include "battle/skills/effect_table.hpp"

using namespace MGDef::SKILL;
using enum SKILL_EFFECT_DIV;

namespace SkillCode0020 {

/// A buff: adds to its unit's values while it lasts.
class Entity : public Skill::ContinuesEntity {
public:
    Entity(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info)
        : ContinuesEntity(owner, info), _amounts(ParamAmounts::of(*info)) {}

    // Adds instead of assigning, so buffs on one unit sum up: 10 and 5 attack raise AtkPlus by 15.
    void AffectParam(MGChrParam& unit) override {
        unit.HPPlus += _amounts.hp;
        unit.AtkPlus += _amounts.atk;
        unit.SpdPlus += _amounts.spd;
    }

private:
    bool Prepare() override {
        getReferenceParam(PARAM_CHANGE_DIV(_info->PARAM_4), _amounts);
        return _amounts.isAny();
    }

    // A target with a CODE0065 entity gets the resistance text, effect and sound instead, and
    // false reports the refusal.
    bool Arrive(MGChrParam& target) override {
        if (target.isEntity(CODE0065_REGIST_BUFF)) {
            target.CreateText(DetailText::getSkillDetailStrWard(CODE0065_REGIST_BUFF));
            target.playEffect("RES_ID_EF2023");
            Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_INVALID");
            return false;
        }
        target.CreateText(_amounts.Text('+'), TEXT_COLOR::RED);
        target.playEffect("RES_ID_EF2001");
        Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_ABILITYUP");
        return true;
    }

    ParamAmounts _amounts;
};

static const Skill::Effect<Entity> kind(CODE0020_BUFF);

} // namespace SkillCode0020
