/*
 * Keeps the units of both sides in lists, moves them over the panels and orders them by speed.
 * AddAllParam takes ownership, and the other lists only point to the same units. Field positions
 * live in the units, while StageInfo has its own lookup by panel, which is refreshed after each
 * change here. Backups keep positions only, so a trial can be undone as far as places go, but not
 * other changes to a unit.
 */
#include "battle/flow/battle_context.hpp"
#include "engine/log.hpp"
#include <fmt/format.h>

using namespace MGDef;

MGBattleInfo::MGBattleInfo(BattleContext& battle)
    : TimerBase(battle.Record().fieldInfo->CHOICE_LIMIT_SECOND), _battle(battle), _hadHuntItem(GetHaveItem()) {
    auto type = battle.BattleData.BTType;
    // These two types continue from the turn in the record; the others start at 0.
    if (type == BattleType::Quest || type == BattleType::StrategistMastery) _turnCount = battle.Record().lastTurn;
    TimerReset();
}

bool MGBattleInfo::isVersus() const {
    auto type = _battle.BattleData.BTType;
    return type == BattleType::PvP || type == BattleType::Watching;
}

// Units

static void removeDead(ChrList& list) {
    std::erase_if(list, [](MGChrParam* unit) { return unit->IsDead(); });
}

static MGChrParam* find(const ChrList& list, int deckId) {
    for (MGChrParam* unit : list)
        if (unit->DeckID() == deckId) return unit;
    return nullptr;
}

ChrList MGBattleInfo::AllFieldParam() const {
    // False, the own side, on the owner's client and true on the other one, so both begin with the
    // same units.
    const bool first = !_battle.BattleData.IsOwner;
    ChrList list = _sides[first].field;
    list.insert(list.end(), _sides[!first].field.begin(), _sides[!first].field.end());
    return list;
}

ChrList MGBattleInfo::GetBattleSpeedListCloneAliveOnly() const {
    ChrList list = _battleSpeedList;
    removeDead(list);
    return list;
}

MGChrParam& MGBattleInfo::AddAllParam(std::unique_ptr<MGChrParam> unit) {
    // The side is read and the pointer noted before ownership moves into _units; afterwards `unit`
    // is empty.
    _sides[unit->IsEnemy()].all.push_back(unit.get());
    return *_units.emplace_back(std::move(unit));
}

void MGBattleInfo::AddFieldParam(MGChrParam& unit, UNIT_ENTRY_STATE state) {
    auto& field = _sides[unit.IsEnemy()].field;
    // Entering again adds no second entry, but the entry state is still set.
    if (!contains(field, &unit)) field.push_back(&unit);
    unit.SetEntryState(state);
}

void MGBattleInfo::SortReserveCharaList() {
    // The sign of the number is ignored: -2 comes before 3.
    for (Side& side : _sides)
        QuickSort(side.reserve,
                  [](auto* a, auto* b) { return std::abs(a->FieldNumber()) - std::abs(b->FieldNumber()); });
}

void MGBattleInfo::ReplacementChrList(int deckId1, int deckId2, bool isEnemy) {
    if (deckId1 == deckId2) return;
    auto& reserve = _sides[isEnemy].reserve;
    int at1 = -1, at2 = -1;
    for (int i = 0; i < int(reserve.size()); ++i) {
        if (reserve[i]->DeckID() == deckId1) at1 = i;
        if (reserve[i]->DeckID() == deckId2) at2 = i;
    }
    // Both units must be on this bench; otherwise the order stays and the ids' places are logged,
    // -1 for one not found.
    if (at1 < 0 || at2 < 0)
        engine::logError(fmt::format("DeckIDが正しく登録されていません = a{}b = {}", at1, at2));
    else
        std::swap(reserve[at1], reserve[at2]);
}

std::vector<int> MGBattleInfo::ReserveOrder(bool isEnemy) const {
    std::vector<int> deckIds;
    for (MGChrParam* unit : Reserve(isEnemy)) deckIds.push_back(unit->DeckID());
    return deckIds;
}

// Fills the places from the front by swapping. To turn 3, 4, 5 into 5, 3, 4, the first swap gives
// 5, 4, 3 and the second 5, 3, 4. Ids beyond the bench's size are ignored.
void MGBattleInfo::SetReserveOrder(const std::vector<int>& deckIds, bool isEnemy) {
    for (std::size_t i = 0; i < deckIds.size() && i < Reserve(isEnemy).size(); ++i)
        ReplacementChrList(Reserve(isEnemy)[i]->DeckID(), deckIds[i], isEnemy);
}

void MGBattleInfo::EntryNewCharacter() {
    // The list is emptied as it is taken, so a second call doesn't request the same entries again.
    for (MGChrParam* unit : std::exchange(_currentTurnDeadList, {}))
        _battle.PhaseManager.SetCharacterEntryRequest(*unit);
}

MGChrParam* MGBattleInfo::getFieldChrParam(int deckId, bool isEnemy) const { return find(Field(isEnemy), deckId); }
MGChrParam* MGBattleInfo::getAllChrParam(int deckId, bool isEnemy) const { return find(All(isEnemy), deckId); }

MGChrParam* MGBattleInfo::GetHeroParam(bool isEnemy) const {
    for (MGChrParam* unit : All(isEnemy))
        if (unit->IsHero()) return unit;
    return nullptr;
}

MGChrParam* MGBattleInfo::GetHaveGuardianInfoParam(bool isEnemy) const {
    for (MGChrParam* unit : All(isEnemy))
        if (unit->UnitData().GUARDIAN_INFO) return unit;
    return nullptr;
}

bool MGBattleInfo::IsAlive(bool isEnemy, bool isHero) const {
    for (MGChrParam* unit : All(isEnemy))
        if ((unit->IsHero() || !isHero) && unit->DeadState() != UNIT_DEAD_STATE::DEAD_COFIRM) return true;
    return false;
}

bool MGBattleInfo::IsStandby() const {
    for (auto& side : _sides)
        for (MGChrParam* unit : side.field)
            if (!unit->IsStandby()) return false;
    return true;
}

// Movement

void MGBattleInfo::setFieldNumber(MGChrParam& unit, int panel, bool isAIMove) {
    // Only a real change of panel ends such ailments: not the first placement from -1, not
    // staying, and not a trial.
    if (unit.FieldNumber() != -1 && unit.FieldNumber() != panel && !isAIMove)
        unit.deleteTriggerStatusError(SKILL::STATUSERROR_EFFECT::ERASE_MOVE);
    unit.SetFieldNumber(panel);
}

void MGBattleInfo::moveCharacter(int deckId, bool isEnemy, int target, bool isAIMove) {
    MGChrParam* unit = deckId ? getFieldChrParam(deckId, isEnemy) : nullptr;
    if (!unit || target == -1) return;
    const int distance = target - unit->FieldNumber();
    // Two panels along a row or a column: over the one between.
    const bool isFar = std::abs(distance) == 2 || std::abs(distance) == 6;
    // From 0 to 2 the way is 1, 2, and from 0 to 6 it is 3, 6. For a near target the loop skips
    // the first entry.
    const int way[] = {target - distance / 2, target};
    for (const int* step = way + !isFar; step != way + 2; ++step) {
        // Whoever stands on the step takes the panel just left. With A, B, C on 0, 1, 2, moving A
        // to 2 first swaps it with B, then with C: B, C, A.
        int from = unit->FieldNumber();
        if (MGChrParam* other = getFieldChrParam(_battle.StageInfo.getCharaID(*step, isEnemy), isEnemy))
            setFieldNumber(*other, from, isAIMove);
        setFieldNumber(*unit, *step, isAIMove);
        // Needed after each step, because the next one looks up its occupant there.
        _battle.StageInfo.UpdateFieldDic();
    }
}

void MGBattleInfo::updateRenderObjectPosition(bool isEnemy) {
    for (MGChrParam* unit : Field(isEnemy))
        if (!unit->IsDead()) _battle.View().updateRenderObjectPosition(*unit);
}

void MGBattleInfo::saveCharaFieldBackup(int saveIndex) {
    auto& backup = _charFieldBackup[saveIndex];
    // A number can be used again; the older positions under it are lost.
    backup.clear();
    for (auto& side : _sides)
        for (MGChrParam* unit : side.field) backup.emplace_back(unit, unit->FieldNumber());
}

void MGBattleInfo::restoreCharaFieldBackup(int saveIndex) {
    auto backup = _charFieldBackup.find(saveIndex);
    if (backup == _charFieldBackup.end()) return;
    // Sets the panels directly, so no ailment ends by going back. An unknown number changes
    // nothing.
    for (auto& [unit, panel] : backup->second) unit->SetFieldNumber(panel);
    _battle.StageInfo.UpdateFieldDic();
}

// Speed

void MGBattleInfo::UpdateSpeedOrderList(bool reset) {
    // Drops the dead and draws no random numbers, unlike a reset.
    if (!reset) return ReSortList_SpeedOrder(_battleSpeedList, true);
    _battleSpeedList = AllFieldParam();
    // Equal speeds draw from the shared generator at each comparison. The number of draws thus
    // depends on the starting order and the sort itself, and clients stay in step only if both are
    // the same everywhere.
    QuickSort(_battleSpeedList, [&](MGChrParam* a, MGChrParam* b) {
        if (a == b) return 0;
        return a->SPD() == b->SPD() ? _battle.NetworkRandom.GetRangeNumber(-1, 2) : a->SPD() - b->SPD();
    });
    // The sort puts the slowest first, so the list is turned round.
    std::reverse(_battleSpeedList.begin(), _battleSpeedList.end());
}

void MGBattleInfo::ReSortList_SpeedOrder(ChrList& list, bool removeDeadUnit) {
    if (removeDeadUnit) removeDead(list);
    // Each unit moves forward past strictly slower ones only, which keeps equal speeds in their
    // earlier order.
    for (std::size_t i = 1; i < list.size(); ++i)
        for (std::size_t at = i; at > 0 && list[at - 1]->SPD() < list[at]->SPD(); --at)
            std::swap(list[at - 1], list[at]);
}
