/*
 * Carries the life that skill effects share: they are built from a record, cloned for a run or a
 * target, and counted down when their end timing comes. The remaining count and the eternity flag
 * decide together when an attached copy is finished. Lasting effects spread by cloning themselves
 * onto each target that accepts them.
 */
#include "battle/skills/entity_base.hpp"
#include "battle/flow/battle_context.hpp"

using namespace MGDef::SKILL;

namespace Skill {

// The record must not be null. The later members read `_info` because the parameter is empty after
// the move, so `_info` has to stay declared first. An END_COUNT of 0 means that the effect never
// runs out by counting.
EntityBase::EntityBase(MGChrParam& owner, Ref<API_common::skillEffectInfo> info)
    : _info(std::move(info)), _referanceTargetCode(_info->REFERENCE_TARGET_INFO), _owner(&owner),
      _endTiming(TIMING_CODE(_info->END_TIMING_DIV)), _divCode(SKILL_EFFECT_DIV(_info->SKILL_EFFECT_DIV)),
      _endCount(_info->END_COUNT), _attachTargetCode(_info->SKILL_TARGET_INFO), _isEternity(_info->END_COUNT == 0) {}

BattleContext& EntityBase::Battle() const { return _owner->Battle(); }

ChrList EntityBase::GetTargets(const ChrList& given) const {
    return Battle().BattleInfo.GetTargetList(_attachTargetCode, *_owner, given, true);
}

void EntityBase::getReferenceParam(PARAM_CHANGE_DIV div, ParamAmounts& amounts) const {
    if (div == PARAM_CHANGE_DIV::NONE || !_info->REFERENCE_TARGET_INFO) return;
    const bool isAliveOnly = _referanceTargetCode.TargetDIV != TARGET_DIV::EXECUTE_UNIT;
    const ChrList units = Battle().BattleInfo.GetTargetList(_referanceTargetCode, *_owner, {}, isAliveOnly);
    const int count = int(units.size());
    ParamAmounts sum;
    for (MGChrParam* unit : units) {
        sum.hp += unit->HpMax();
        sum.atk += unit->ATK();
        sum.spd += unit->SPD();
    }
    // PLUS adds to the given amount and CHANGE replaces it: with atk 5 and two units of attack 30
    // and 40, the VALUE rules give 75 and 70. If no unit is chosen, CHANGE sets 0.
    switch (div) {
    case PARAM_CHANGE_DIV::ATK_PLUS_TARGET_NUM: amounts.atk += count; break;
    case PARAM_CHANGE_DIV::ATK_PLUS_TARGET_VALUE: amounts.atk += sum.atk; break;
    case PARAM_CHANGE_DIV::ATK_CHANGE_TARGET_NUM: amounts.atk = count; break;
    case PARAM_CHANGE_DIV::ATK_CHANGE_TARGET_VALUE: amounts.atk = sum.atk; break;
    // Speed is in tenths, so each unit counts as 10: three units add 30, which is 3 points.
    case PARAM_CHANGE_DIV::SPD_PLUS_TARGET_NUM: amounts.spd += count * 10; break;
    case PARAM_CHANGE_DIV::SPD_PLUS_TARGET_VALUE: amounts.spd += sum.spd; break;
    case PARAM_CHANGE_DIV::SPD_CHANGE_TARGET_NUM: amounts.spd = count * 10; break;
    case PARAM_CHANGE_DIV::SPD_CHANGE_TARGET_VALUE: amounts.spd = sum.spd; break;
    case PARAM_CHANGE_DIV::HP_PLUS_TARGET_NUM: amounts.hp += count; break;
    case PARAM_CHANGE_DIV::HP_PLUS_TARGET_VALUE: amounts.hp += sum.hp; break;
    case PARAM_CHANGE_DIV::HP_CHANGE_TARGET_NUM: amounts.hp = count; break;
    case PARAM_CHANGE_DIV::HP_CHANGE_TARGET_VALUE: amounts.hp = sum.hp; break;
    case PARAM_CHANGE_DIV::NONE: break;
    }
}

engine::Routine EntityBase::AffectAction(ChrList) { co_return; }
engine::Routine EntityBase::ExecuteAction(ChrList) { co_return; }

// `_copy` is set by `makeEntity` and keeps the derived class. The clone takes over the current
// state, including the remaining count and `_copy` itself, so it can be cloned again.
EntityRef EntityBase::Clone(MGChrParam* affectOwner) const {
    EntityRef copy = _copy(*this);
    copy->_affectOwner = affectOwner;
    return copy;
}

void EntityBase::CheckEntityExecuteTiming(TIMING_CODE timing, const ChrList& targets, int uniqID) {
    if (timing != _endTiming || isEntityRemove()) return;
    auto mode = EndMode();
    if (mode == ENDTIMING_MODE::EXECUTE)
        Battle().PhaseManager.SetEntityRequest(shared_from_this(), targets, uniqID);
    else if (mode != ENDTIMING_MODE::CONTINUES)
        return;
    // Comes after the request, so the last count still acts: with 2 left, two timings act, and the
    // third stops at the check above.
    if (!_isEternity) --_endCount;
}

bool EntityBase::isEntityRemove() const {
    if (isEntityRemoveDelivered()) return true;
    // Here the life of the skill's owner decides, not that of the unit it is attached to, and the
    // count is ignored.
    if (_endTiming == TIMING_CODE::PASSIVE_OWNER_ALIVE) return _owner->IsDead();
    return _endCount <= 0 && !_isEternity;
}

bool EntityBase::CheckChangeEntity(const EntityBase& arriving) const {
    // A tie keeps the old one: 2 left gives way to 3, but not to 2.
    return !_isEternity && (arriving._isEternity || _endCount < arriving._endCount);
}

engine::Routine ContinuesEntity::AffectAction(ChrList targets) {
    const ChrList chosen = GetTargets(targets);
    if (!Prepare()) co_return;
    // The clone is made after `Prepare` and `Arrive`, so it carries whatever they stored in this
    // entity.
    for (MGChrParam* target : chosen)
        if (Arrive(*target)) target->AddEntityCrone(Clone(target));
    co_await Battle().WaitTime(Pause());
}

} // namespace Skill
