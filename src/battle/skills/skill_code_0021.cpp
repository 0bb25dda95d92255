#include "battle/flow/battle_context.hpp"
#include "battle/skills/detail_text.hpp"
#include "battle/skills/effect_table.hpp"

using namespace MGDef::SKILL;
using enum SKILL_EFFECT_DIV;

namespace SkillCode0021 {

/// A debuff: takes from its unit's values while it lasts, and leaves at least 1 of each.
class Entity : public Skill::ContinuesEntity {
public:
    Entity(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info)
        : ContinuesEntity(owner, info), _amounts(ParamAmounts::of(*info)) {}

    void AffectParam(MGChrParam& unit) override {
        unit.HPPlus -= taken(unit.HpMax(), _affect.hp);
        unit.AtkPlus -= taken(unit.ATK(), _affect.atk);
        unit.SpdPlus -= taken(unit.SPD(), _affect.spd);
    }

private:
    /// How much of an amount a value can lose.
    static int taken(int value, int amount) { return std::min(amount, value - 1); }

    bool Prepare() override {
        getReferenceParam(PARAM_CHANGE_DIV(_info->PARAM_4), _amounts);
        return _amounts.isAny();
    }

    bool Arrive(MGChrParam& target) override {
        if (target.isEntity(CODE0066_REGIST_DEBUFF)) {
            target.CreateText(DetailText::getSkillDetailStrWard(CODE0066_REGIST_DEBUFF));
            target.playEffect("RES_ID_EF2020");
            Battle().PlaySound("RES_ID_SE_BATTLE_ABILITY_RESISTANCE");
            return false;
        }
        target.CreateText(_amounts.Text('-'), TEXT_COLOR::BLUE);
        target.playEffect("RES_ID_EF2002");
        Battle().PlaySound("RES_ID_SE_BATTLE_BUFF_ABILITYDOWN");
        auto cut = [](int value, int amount) { return value == 1 ? 0 : taken(value, amount); };
        _affect = {cut(target.HpMax(), _amounts.hp), cut(target.ATK(), _amounts.atk), cut(target.SPD(), _amounts.spd)};
        return _affect.hp || _affect.atk || _affect.spd;
    }

    ParamAmounts _amounts, _affect; ///< what it asks for, and what its target can lose
};

static const Skill::Effect<Entity> kind(CODE0021_DEBUFF);

} // namespace SkillCode0021
