#pragma once
#include "battle/model/mg_chr_param.hpp"

// What is queued and runs one at a time. `MGPhaseManager` takes the requests for them.

/// Held by a skill that a death has started: it runs although its owner is dead, whose death waits for it.
class DeadSkill {
public:
    DeadSkill(MGChrParam& owner, bool isDeadSkill) : _owner(isDeadSkill ? &owner : nullptr) {
        if (_owner) _owner->DeadSkillRefCountUp();
    }
    DeadSkill(DeadSkill&& o) noexcept : _owner(std::exchange(o._owner, nullptr)) {}
    ~DeadSkill() {
        if (_owner) _owner->DeadSkillRefCountDown();
    }
    explicit operator bool() const { return _owner; }

private:
    MGChrParam* _owner;
};

/// A skill's whole run.
engine::Routine MGAction_Skill(MGChrParam& owner, Skill::SkillRef skill, ChrList targets, DeadSkill dead);
/// An attached effect acts at its end timing.
engine::Routine MGAction_Entity(Skill::EntityRef entity, ChrList targets);
engine::Routine MGAction_Damage(MGChrParam& unit, int damage, std::string effectName);
/// What a picked-up item does.
engine::Routine MGAction_Item(MGChrParam& unit, MGChrItemEffect item);
/// A bench unit takes the place of one that left.
engine::Routine MGAction_CharacterEntry(MGChrParam& departed);
engine::Routine MGAction_Awake(MGChrParam& unit);
engine::Routine MGAction_Crossfire(BattleContext& battle, bool isEnemy);
/// The player throws an item at an enemy unit to capture it.
engine::Routine MGAction_Hunt(BattleContext& battle);
engine::Routine MGAction_Guardian(MGChrParam& owner, Skill::ParsedSkillMasterBase& skill);
