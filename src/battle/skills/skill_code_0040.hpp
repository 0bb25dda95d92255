#pragma once
#include "battle/skills/entity_base.hpp"

namespace SkillCode0040 {

/// A shield: turns a hit into 1 damage and loses a charge.
class Entity : public Skill::ContinuesEntity {
public:
    Entity(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info);
    int getDeffenceCount() const { return _defence.Count(); }
    void decrementDeffenceCount() { _defence.Decrement(); }
    bool isEntityRemoveDelivered() const override { return _defence.isUsedUp(); }

private:
    bool Arrive(MGChrParam& target) override;
    double Pause() const override { return 0; }
    Skill::Charges _defence;
};

/// What a shield makes of a hit: 1, with one charge less on its owner's first shield. It must have one.
int shieldDamage(MGChrParam& target);

} // namespace SkillCode0040
