#pragma once
#include "battle/skills/entity_base.hpp"

namespace SkillCode0061 {

/// Its unit resists new ailments of one code; of all with code `NONE`.
class Entity : public Skill::ContinuesEntity {
public:
    using ContinuesEntity::ContinuesEntity;
    MGDef::SKILL::STATUSERROR_CODE StatusErrorDiv() const { return MGDef::SKILL::STATUSERROR_CODE(_info->PARAM_1); }

private:
    bool Arrive(MGChrParam& target) override;
};

} // namespace SkillCode0061
