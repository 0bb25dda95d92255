#pragma once
#include "battle/skills/entity_base.hpp"

namespace SkillCode0043 {

/// Sends an attack's damage back to the attacker, and loses a charge.
class Entity : public Skill::ContinuesEntity {
public:
    Entity(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info);
    void decrementReflectCount() { _reflect.Decrement(); }
    bool isEntityRemoveDelivered() const override { return _reflect.isUsedUp(); }

private:
    bool Arrive(MGChrParam& target) override;
    double Pause() const override { return 0; }
    Skill::Charges _reflect;
};

} // namespace SkillCode0043
