#pragma once
#include "battle/skills/entity_base.hpp"

namespace SkillCode0042 {

/// No hit on its unit deals more than this.
class Entity : public Skill::ContinuesEntity {
public:
    using ContinuesEntity::ContinuesEntity;
    int DamageLimit() const { return _info->PARAM_1; }

private:
    bool Arrive(MGChrParam& target) override;
    double Pause() const override { return 0; }
};

} // namespace SkillCode0042
