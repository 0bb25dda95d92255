#pragma once
#include "battle/skills/entity_base.hpp"
#include "core/records/applidata.hpp"

namespace StatusError {

/// An ailment of a unit. What it forbids and what ends it says its row of the local tables.
class EntityBase : public Skill::EntityBase {
public:
    EntityBase(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info);

    MGDef::SKILL::STATUSERROR_CODE StatusErrorDiv() const { return _statusErrorDiv; }
    /// Does it allow this? For the two that end ailments: does this end it?
    bool isEnable(MGDef::SKILL::STATUSERROR_EFFECT) const;

private:
    Ref<applidata::SKILL_ERROR_STATUS_MST> _dbmaster;
    MGDef::SKILL::STATUSERROR_CODE _statusErrorDiv;
};

} // namespace StatusError
