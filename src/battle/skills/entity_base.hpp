#pragma once
#include "battle/model/chr_list.hpp"
#include "battle/skills/param_amounts.hpp"
#include "battle/skills/target_filter.hpp"
#include "engine/routine.hpp"
#include <memory>

class BattleContext;

namespace Skill {

class EntityBase;
using EntityRef = std::shared_ptr<EntityBase>;

/// One effect of a skill. The prototype is made from a record; each run of the skill works on a copy of it; what lasts
/// attaches further copies to its targets. Each kind of effect is a class of its own (see `effect_table.hpp`).
class EntityBase : public std::enable_shared_from_this<EntityBase> {
public:
    using Routine = engine::Routine;
    using ENDTIMING_MODE = MGDef::SKILL::ENDTIMING_MODE;

    EntityBase(MGChrParam& owner, Ref<API_common::skillEffectInfo> info);
    virtual ~EntityBase() = default;

    MGChrParam& Owner() const { return *_owner; }            ///< whose skill it is
    MGChrParam* AffectOwner() const { return _affectOwner; } ///< whom it is attached to, if any
    MGDef::SKILL::SKILL_EFFECT_DIV SkillEffectDiv() const { return _divCode; }
    int EndCount() const { return _endCount; }
    bool IsEternity() const { return _isEternity; }
    bool IsGuardian() const { return _isGuardian; }
    const TargetFilter& AttachTargetFilter() const { return _attachTargetCode; }
    void setGuardianFlg() { _isGuardian = true; }

    // What a kind supplies

    virtual ENDTIMING_MODE EndMode() const = 0;
    /// How it arrives at its targets, in mode CONTINUES. `targets`: the units that the skill was started with.
    virtual Routine AffectAction(ChrList targets);
    /// What it does, in mode EXECUTE, and whenever its end timing comes while it is attached.
    virtual Routine ExecuteAction(ChrList targets);
    /// Its share in the values of the unit that it is attached to, added anew whenever they are worked out.
    virtual void AffectParam(MGChrParam&) {}
    /// Has it used itself up?
    virtual bool isEntityRemoveDelivered() const { return false; }

    /// Lets it do what its mode says, for a run of its skill.
    Routine Run(ChrList targets) {
        return EndMode() == ENDTIMING_MODE::CONTINUES ? AffectAction(std::move(targets))
                                                      : ExecuteAction(std::move(targets));
    }

    // Its life

    /// A copy for a run of the skill, or for the unit that it is attached to.
    EntityRef Clone(MGChrParam* affectOwner = nullptr) const;
    /// A timing has come for the unit that it is attached to.
    void CheckEntityExecuteTiming(MGDef::SKILL::TIMING_CODE, const ChrList& targets, int uniqID);
    /// It no longer counts, and leaves its unit at the next settling.
    bool isEntityRemove() const;
    /// Does a new ailment of the same code replace this one?
    bool CheckChangeEntity(const EntityBase& arriving) const;

protected:
    BattleContext& Battle() const;
    /// The living units that its filter chooses.
    ChrList GetTargets(const ChrList& given) const;
    /// Makes amounts follow from the units that its reference filter chooses, if a rule says so.
    void getReferenceParam(MGDef::SKILL::PARAM_CHANGE_DIV, ParamAmounts&) const;

    Ref<API_common::skillEffectInfo> _info; ///< shared by all copies
    TargetFilter _referanceTargetCode;

private:
    template <class E> friend EntityRef makeEntity(MGChrParam&, const Ref<API_common::skillEffectInfo>&);
    EntityRef (*_copy)(const EntityBase&) = nullptr;
    MGChrParam* _owner;
    MGChrParam* _affectOwner = nullptr;
    MGDef::SKILL::TIMING_CODE _endTiming;
    MGDef::SKILL::SKILL_EFFECT_DIV _divCode;
    int _endCount;
    TargetFilter _attachTargetCode;
    bool _isEternity;
    bool _isGuardian = false;
};

/// An effect that acts at once.
class ExecuteEntity : public EntityBase {
public:
    using EntityBase::EntityBase;
    ENDTIMING_MODE EndMode() const override { return ENDTIMING_MODE::EXECUTE; }
};

/// An effect that stays on its targets.
class ContinuesEntity : public EntityBase {
public:
    using EntityBase::EntityBase;
    ENDTIMING_MODE EndMode() const override { return ENDTIMING_MODE::CONTINUES; }
    /// Lets it arrive at each target and attaches a copy there.
    Routine AffectAction(ChrList targets) override;

protected:
    /// Once the targets are chosen. False: it has nothing to give them.
    virtual bool Prepare() { return true; }
    /// Shows its arrival at a target. False: the target refuses it.
    virtual bool Arrive(MGChrParam& target) = 0;
    /// Seconds to look at it, after the last target.
    virtual double Pause() const { return 0.4; }
};

/// Charges of a shield, a reflection or guts. 0 in the record means that they never run out; so does a negative count.
class Charges {
public:
    explicit Charges(int count) : _count(count), _infinity(count == 0) {}
    int Count() const { return _count; }
    void Decrement() {
        if (!_infinity && _count >= 0) --_count;
    }
    bool isUsedUp() const { return !_infinity && _count == 0; }

private:
    int _count;
    bool _infinity;
};

} // namespace Skill
