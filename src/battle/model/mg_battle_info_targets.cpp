/*
 * Picks the units that a skill acts on, and tests the conditions of a skill. `GetTargetList` takes
 * a starting list, drops units by life, range, side and kind, orders the rest, applies the
 * filter's own test and finally cuts to the wanted count. `choice` and `isChosen` see sides from
 * the trigger's place, so one `TARGET_DIV` serves both sides. Chance comes from `NetworkRandom`,
 * or from `StandaloneRandom` for standalone calls. Clients have to arrive at the same lists, so
 * the number and order of network draws must not change.
 */
#include "battle/flow/battle_context.hpp"

using namespace MGDef;
using SKILL::SORT_DIV;
using Target = SKILL::TARGET_DIV;

namespace {

/// What a `TARGET_DIV` leaves of the units it starts from.
struct Choice {
    // Relative to the trigger: when an enemy unit triggers, `OWN` means the enemy side.
    enum Side { ANY, OWN, OTHER } side;
    enum Kind { ALL, HERO, CREATURE } kind;
    bool exceptMine;
};

Choice choice(Target div) {
    switch (div) {
    case Target::ALL_HERO: return {Choice::ANY, Choice::HERO, false};
    case Target::ALL_CREATURE: return {Choice::ANY, Choice::CREATURE, false};
    case Target::PLAYER_ALL:
    case Target::TARGET_UNIT_PLAYER: return {Choice::OWN, Choice::ALL, false};
    case Target::PLAYER_HERO: return {Choice::OWN, Choice::HERO, false};
    case Target::PLAYER_CREATURE: return {Choice::OWN, Choice::CREATURE, false};
    case Target::ENEMY_ALL:
    case Target::TARGET_UNIT_ENEMY: return {Choice::OTHER, Choice::ALL, false};
    case Target::ENEMY_HERO: return {Choice::OTHER, Choice::HERO, false};
    case Target::ENEMY_CREATURE: return {Choice::OTHER, Choice::CREATURE, false};
    case Target::TARGET_UNIT_EXCEPT_MINE: return {Choice::ANY, Choice::ALL, true};
    case Target::TARGET_UNIT_PLAYER_EXCEPT_MINE: return {Choice::OWN, Choice::ALL, true};
    case Target::TARGET_UNIT_EXCEPT_MINE_CREATURE: return {Choice::ANY, Choice::CREATURE, true};
    case Target::TARGET_UNIT_PLAYER_EXCEPT_MINE_CREATURE: return {Choice::OWN, Choice::CREATURE, true};
    // `EXECUTE_UNIT` and `TARGET_UNIT` end up here too, as their starting list has already made
    // the choice.
    default: return {Choice::ANY, Choice::ALL, false};
    }
}

bool isChosen(const Choice& choice, const MGChrParam& unit, const MGChrParam& trigger) {
    // Both brackets must agree. For an enemy trigger and an enemy unit the right one is true, so
    // `OWN` keeps the unit and `OTHER` drops it.
    if (choice.side != Choice::ANY && (choice.side == Choice::OWN) != (unit.IsEnemy() == trigger.IsEnemy()))
        return false;
    if (choice.kind != Choice::ALL && (choice.kind == Choice::HERO) != unit.IsHero()) return false;
    // Compares addresses, so only the trigger itself is dropped, never another unit with the same
    // values.
    return !choice.exceptMine || &unit != &trigger;
}

/// The value that a sort goes by.
int sortValue(SORT_DIV div, const MGChrParam& unit) {
    switch (div) {
    case SORT_DIV::ATK_UPPER:
    case SORT_DIV::ATK_LOWER: return unit.ATK();
    case SORT_DIV::HPMAX_UPPER:
    case SORT_DIV::HPMAX_LOWER: return unit.HpMax();
    case SORT_DIV::SPD_UPPER:
    case SORT_DIV::SPD_LOWER: return unit.SPD();
    case SORT_DIV::HPNOW_UPPER:
    case SORT_DIV::HPNOW_LOWER: return unit.HpNow();
    // The HP lost as an amount, not as a share: 70 of 100 gives 30, and 450 of 500 gives 50.
    default: return unit.HpMax() - unit.HpNow();
    }
}

} // namespace

ChrList MGBattleInfo::GetTargetList(const Skill::TargetFilter& filter, const MGChrParam& trigger,
                                    const ChrList& targets, bool isAliveOnly, bool isStandalone) const {
    const bool isSpeedSort = filter.SortDIV == SORT_DIV::SPD_UPPER || filter.SortDIV == SORT_DIV::SPD_LOWER;
    bool isSpeedOrder = false;
    ChrList list;
    if (filter.TargetDIV == Target::EXECUTE_UNIT) {
        // The list holds non-const pointers, while the trigger comes in as const.
        list = {const_cast<MGChrParam*>(&trigger)};
    } else if (filter.TargetDIV >= Target::TARGET_UNIT && filter.TargetDIV <= Target::TARGET_UNIT_ENEMY) {
        // The caller's units are used in the order given. The test above relies on the order of
        // the enum, so a new `TARGET_DIV` between its two ends would take this path as well.
        list = targets;
    } else if (isSpeedSort) {
        list = _battleSpeedList;
        ReSortList_SpeedOrder(list, true);
        // Set only for this starting list. A speed sort of the caller's units leaves it false, and
        // they go on to the general sort below.
        isSpeedOrder = true;
    } else {
        list = AllFieldParam();
        // Draws for the whole field, before anything is filtered out. Filtering first would change
        // the number of draws and with it every later network draw.
        ShuffleChrList(list, isStandalone);
    }

    auto keep = [&](auto&& test) { std::erase_if(list, [&](MGChrParam* unit) { return !test(*unit); }); };
    // `IsDead` is true from the moment the HP reach 0, so units still waiting for their last
    // skills are dropped too.
    if (isAliveOnly) keep([](auto& unit) { return !unit.IsDead(); });
    if (filter.RangeDIV != TARGET_RANGE::NONE) {
        const auto range = _battle.StageInfo.GetRange(filter.RangeDIV, trigger);
        keep([&](auto& unit) { return range.has(unit); });
    }
    const Choice chosen = choice(filter.TargetDIV);
    keep([&](auto& unit) { return isChosen(chosen, unit, trigger); });

    const SORT_DIV sort = filter.SortDIV;
    if (sort == SORT_DIV::NONE) {
        // The same source as in `ShuffleChrList`. These keys are drawn after the filters above, so
        // moving a filter past this point changes the draws.
        auto& random = isStandalone ? _battle.StandaloneRandom : _battle.NetworkRandom;
        SortByDrawnKeys(list, [&] { return random.GetNext(); });
    } else if (isSpeedOrder) {
        if (sort == SORT_DIV::SPD_LOWER) std::reverse(list.begin(), list.end());
    } else if (sort >= SORT_DIV::ATK_UPPER && sort <= SORT_DIV::DAMAGE_RATE_LOWER) {
        const int direction = int(sort) % 2 ? -1 : 1; // odd ones put the highest first
        // With direction -1, values 50 and 80 give -(50 - 80) = 30, which puts the 80 first.
        QuickSort(list, [&](auto* a, auto* b) { return direction * (sortValue(sort, *a) - sortValue(sort, *b)); });
    }

    // Must stay ahead of the cut, so that only matching units use up places: of 5 units with 2
    // that don't match, a count of 2 takes the first two of the other 3.
    keep([&](auto& unit) { return filter.isMatch(unit); });
    // A count of 0 or less means no limit.
    if (filter.TargetCount > 0 && int(list.size()) > filter.TargetCount) list.resize(std::size_t(filter.TargetCount));
    return list;
}

/// Every place is exchanged with one drawn from the whole list. Not an even shuffle, but what all clients do.
void MGBattleInfo::ShuffleChrList(ChrList& list, bool isStandalone) const {
    auto& random = isStandalone ? _battle.StandaloneRandom : _battle.NetworkRandom;
    const int count = int(list.size());
    // Three units take three draws of three, so 27 equally likely series fall on 6 orders, which
    // can't come out even. The upper bound has to be exclusive, as the number is used as an index.
    // An empty list draws nothing.
    for (int i = 0; i < count; ++i) std::swap(list[i], list[random.GetRangeNumber(0, count)]);
}

bool MGBattleInfo::CheckSkillConditions(const MGChrParam& trigger, SKILL::SKILL_CONDITIONS_DIV condition) const {
    using Condition = SKILL::SKILL_CONDITIONS_DIV;
    using Code = SKILL::STATUSERROR_CODE;
    // Looks only at units on the field, so a hero on the bench doesn't count. The trigger counts
    // if it is a living hero there.
    auto isHero = [&](bool isEnemy) {
        for (MGChrParam* unit : Field(isEnemy))
            if (unit->IsHero() && !unit->IsDead()) return true;
        return false;
    };
    switch (condition) {
    case Condition::NONE: return true;
    case Condition::NONE_AWAKE: return !trigger.IsAwake();
    case Condition::AWAKE: return trigger.IsAwake();
    case Condition::STATUS_ERROR: return trigger.isStatusError(Code::ALL);
    case Condition::STATUS_POISON: return trigger.isStatusError(Code::POISON);
    case Condition::STATUS_BURN: return trigger.isStatusError(Code::BURN);
    case Condition::STATUS_PALSY: return trigger.isStatusError(Code::PALSY);
    case Condition::STATUS_NUMBNESS: return trigger.isStatusError(Code::NUMBNESS);
    case Condition::STATUS_SLEEP: return trigger.isStatusError(Code::SLEEP);
    case Condition::STATUS_STONE: return trigger.isStatusError(Code::STONE);
    case Condition::STATUS_SLOW: return trigger.isStatusError(Code::SLOW);
    case Condition::NONE_SEALED: return !trigger.isShieldNow();
    case Condition::HAVE_SEALED: return trigger.isShieldNow();
    case Condition::MY_HERO: return isHero(trigger.IsEnemy());
    case Condition::ENEMY_HERO: return isHero(!trigger.IsEnemy());
    case Condition::BOTH_HERO: return isHero(false) && isHero(true);
    }
    // A condition without a case is never met.
    return false;
}
