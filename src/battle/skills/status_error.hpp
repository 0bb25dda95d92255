#pragma once
#include "battle/skills/entity_base.hpp"
#include "core/records/applidata.hpp"

namespace StatusError {

/// The effect of an ailment, in the local tables.
constexpr int effectRow(int ailment) { return 20000 + ailment; }

/// An ailment of a unit, which is its owner. Its row of the local tables says what it forbids and what ends it; poison
/// and burns hurt at each of their end timings.
class EntityBase : public Skill::EntityBase {
public:
    EntityBase(MGChrParam& owner, const Ref<API_common::skillEffectInfo>& info);

    MGDef::SKILL::STATUSERROR_CODE StatusErrorDiv() const { return _statusErrorDiv; }
    /// Does it allow this? For the two that end ailments: does this end it?
    bool isEnable(MGDef::SKILL::STATUSERROR_EFFECT) const;

    ENDTIMING_MODE EndMode() const override;
    Routine ExecuteAction(ChrList targets) override;
    void AffectParam(MGChrParam& unit) override;

private:
    Ref<applidata::SKILL_ERROR_STATUS_MST> _dbmaster;
    MGDef::SKILL::STATUSERROR_CODE _statusErrorDiv;
};

/// Gives a unit an ailment for so many end timings; 0: for good. An older one of the same code may stay in its place.
void give(MGChrParam& target, MGDef::SKILL::STATUSERROR_CODE, int endCount);

} // namespace StatusError
