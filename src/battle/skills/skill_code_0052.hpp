#pragma once
#include "battle/skills/entity_base.hpp"

namespace SkillCode0052 {

/// Guts: an attack that would kill its unit leaves it 1 HP, and takes a charge.
class Entity : public Skill::ContinuesEntity {
public:
    Entity(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info);
    void decrementGutsCount() { _guts.Decrement(); }
    bool isEntityRemoveDelivered() const override { return _guts.isUsedUp(); }

private:
    bool Arrive(MGChrParam& target) override;
    double Pause() const override { return 0; }
    Skill::Charges _guts;
};

} // namespace SkillCode0052
