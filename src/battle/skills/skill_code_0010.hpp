#pragma once
#include "battle/skills/entity_base.hpp"

namespace SkillCode0010 {

/// An attack: the normal one of each turn, and every attack of a skill or a guardian.
class Entity : public Skill::ExecuteEntity {
public:
    using ExecuteEntity::ExecuteEntity;
    Routine ExecuteAction(ChrList targets) override;

protected:
    // What fixed damage answers differently
    virtual bool IsCode0010Attack() const { return true; }
    virtual bool IsShieldHitAttack() const { return true; }
    virtual int GetDamageParam(const MGChrParam& target) const;

private:
    Routine UnitAttack(ChrList given);
    Routine GuardianAttack(ChrList given);

    /// One hit with all that stands in its way. Returns the damage dealt; `isProtected`: a shield took it.
    int Hit(MGChrParam& target, bool isMulti, bool& isProtected);
    bool RefShieldDamage(MGChrParam& target, int& damage);
    void RefReflectDamage(MGChrParam& target, int& damage);
    void RefGutsDamage(MGChrParam& target, int& damage);
    /// Starts the skills that react to damage.
    void RaiseDamage(MGChrParam& target, const ChrList& targets);
};

/// A unit with `CODE0044_DAMAGE_SUCK` recovers what it deals.
void suckDamage(MGChrParam& unit, int damage);

} // namespace SkillCode0010
