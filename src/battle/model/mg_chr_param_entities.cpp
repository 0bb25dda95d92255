/*
 * Keeps a unit's list of skill entities and derives its flags and bonuses from it. Adding and
 * removing both end in updateChrParam, which rebuilds those values from the whole list, so a
 * change to the list that bypasses it leaves them stale. Queries skip entities that have ended,
 * though these stay in the list until RemoveSkillEntity or another removal drops them. Ailments
 * are entities too, told apart by their effect code and then by their own.
 */
#include "battle/flow/battle_context.hpp"
#include "battle/skills/skill_code_0040.hpp"
#include "battle/skills/skill_code_0061.hpp"
#include "battle/skills/status_error.hpp"

using enum MGDef::SKILL::SKILL_EFFECT_DIV;
using Ailment = StatusError::EntityBase;

void MGChrParam::updateChrParam() {
    // Everything that entities contribute is cleared first; otherwise each call would add the same
    // bonuses once more.
    BURN_FLG = POISON_FLG = PALSY_FLG = NUMBNESS_FLG = SLEEP_FLG = STONE_FLG = SLOW_FLG = false;
    AtkPlus = SpdPlus = HPPlus = ChangeAtkCount = 0;
    CHANGE_TARGET_FILTER.reset();
    // Those that have ended still count until they leave the list.
    for (auto& entity : _skillEntityList) entity->AffectParam(*this);

    // The maximum is read after the entities have had their effect. A lower one cuts the current
    // HP, a higher one does not raise them.
    _hpMax = HpMax();
    _hpNow = std::min(_hpNow, _hpMax);
    _battle.View().updateSkillEffect(*this);
    updateRenderObjectParamater();
}

Skill::EntityBase* MGChrParam::firstOf(SKILL_EFFECT_DIV kind) const {
    for (auto& entity : _skillEntityList)
        if (entity->SkillEffectDiv() == kind && !entity->isEntityRemove()) return entity.get();
    return nullptr;
}

void MGChrParam::AddEntityCrone(Skill::EntityRef entity) {
    _skillEntityList.push_back(std::move(entity));
    updateChrParam();
}

// Recalculates even if nothing matched, so callers need no update of their own.
template <class Drop> void MGChrParam::removeEntities(Drop drop) {
    std::erase_if(_skillEntityList, [&](const Skill::EntityRef& entity) { return drop(*entity); });
    updateChrParam();
}

void MGChrParam::DeleteSelectEntity(SKILL_EFFECT_DIV kind) {
    removeEntities([&](auto& entity) { return entity.SkillEffectDiv() == kind; });
}

void MGChrParam::RemoveSkillEntity() {
    removeEntities([](auto& entity) { return entity.isEntityRemove(); });
}

int MGChrParam::getShieldNumber() const {
    int sum = 0;
    for (auto& entity : _skillEntityList)
        if (auto* shield = dynamic_cast<SkillCode0040::Entity*>(entity.get()); shield && !shield->isEntityRemove())
            sum += shield->getDeffenceCount();
    return sum;
}

// Ailments

/// Is this a live ailment of that code? `NONE` and `ALL` stand for any.
static bool isAilment(const Skill::EntityBase& entity, MGChrParam::STATUSERROR_CODE code) {
    if (entity.SkillEffectDiv() != CODE0060_ADD_CONDITIONERROR || entity.isEntityRemove()) return false;
    // This comes before the cast, so for these two codes the effect code alone decides.
    if (code == MGChrParam::STATUSERROR_CODE::NONE || code == MGChrParam::STATUSERROR_CODE::ALL) return true;
    auto* ailment = dynamic_cast<const Ailment*>(&entity);
    return ailment && ailment->StatusErrorDiv() == code;
}

bool MGChrParam::isStatusError(STATUSERROR_CODE code) const {
    return std::any_of(_skillEntityList.begin(), _skillEntityList.end(),
                       [&](auto& entity) { return isAilment(*entity, code); });
}

// True means that no live ailment is enabled for the effect, hence also for a unit without
// ailments. One that is enabled suffices for false.
bool MGChrParam::checkStatusErrorEffect(STATUSERROR_EFFECT effect) const {
    for (auto& entity : _skillEntityList)
        if (isAilment(*entity, STATUSERROR_CODE::ALL))
            if (auto* ailment = dynamic_cast<Ailment*>(entity.get()); ailment && !ailment->isEnable(effect))
                return false;
    return true;
}

// A live resistance whose own code is NONE covers every ailment.
bool MGChrParam::checkResistance(STATUSERROR_CODE code) const {
    return std::any_of(_skillEntityList.begin(), _skillEntityList.end(), [&](auto& entity) {
        auto* resistance = dynamic_cast<SkillCode0061::Entity*>(entity.get());
        return resistance && !resistance->isEntityRemove() &&
               (resistance->StatusErrorDiv() == code || resistance->StatusErrorDiv() == STATUSERROR_CODE::NONE);
    });
}

// Keeps at most one live ailment of a code: the one present decides through CheckChangeEntity
// whether the new one replaces it. If it declines, the new one is dropped.
void MGChrParam::AddStatusErrorClone(Skill::EntityRef entity) {
    auto* arriving = dynamic_cast<Ailment*>(entity.get());
    if (!arriving || arriving->StatusErrorDiv() == STATUSERROR_CODE::NONE) return;
    auto same = std::find_if(_skillEntityList.begin(), _skillEntityList.end(),
                             [&](auto& present) { return isAilment(*present, arriving->StatusErrorDiv()); });
    if (same == _skillEntityList.end()) return AddEntityCrone(std::move(entity));
    if (!(*same)->CheckChangeEntity(*arriving)) return updateChrParam();
    // The old one must go before the new one is appended, because appending may move the list's
    // storage and invalidate the iterator.
    _skillEntityList.erase(same);
    AddEntityCrone(std::move(entity));
}

// NONE and ALL remove every live ailment, as isAilment matches any for them.
void MGChrParam::deleteStatusError(STATUSERROR_CODE code) {
    removeEntities([&](auto& entity) { return isAilment(entity, code); });
}

// The counterpart of checkStatusErrorEffect: the ailments that make it return false for an effect
// are those removed here.
void MGChrParam::deleteTriggerStatusError(STATUSERROR_EFFECT effect) {
    removeEntities([&](auto& entity) {
        auto* ailment = isAilment(entity, STATUSERROR_CODE::ALL) ? dynamic_cast<Ailment*>(&entity) : nullptr;
        return ailment && ailment->isEnable(effect);
    });
}
