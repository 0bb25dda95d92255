/*
 * Answers which panels a unit reaches, and keeps the occupants, paint, items and broken floor of
 * both fields. Each field is indexed by isEnemy, with the player's at 0. Occupants are a map of
 * deck ids that UpdateFieldDic rebuilds from the units; range and move queries read that map,
 * while painting and free panels look at the units directly. After a move the map must therefore
 * be rebuilt before ranges are asked for.
 */
#include "battle/flow/battle_context.hpp"

using namespace MGDef;

MGStageInfo::MGStageInfo(BattleContext& battle) : _battle(battle) {
    for (Field& field : _fields) std::fill(std::begin(field.charaIds), std::end(field.charaIds), -1);
    int sum = 0;
    for (auto& item : battle.Record().fieldInfo->FIELD_DROP_INFO) {
        _dropRates.push_back(item->DROP_RATE);
        sum += item->DROP_RATE;
    }
    // Rates are parts of 10000: with drops of 3000 and 2000, a last entry of 5000 stands for no
    // item. Its index equals the number of drops, by which LotteryFieldItem recognises it.
    if (sum < 10000) _dropRates.push_back(10000 - sum);
}

// Ranges and moves

Panels MGStageInfo::getRangePanelList(TARGET_RANGE range, int panel, bool isMirvekTeam) {
    // These ranges are the same from everywhere, so they are settled before the panel is checked
    // and work without a valid one.
    switch (range) {
    case TARGET_RANGE::LINE_FRONT: return {0, 1, 2};
    case TARGET_RANGE::LINE_MIDDLE: return {3, 4, 5};
    case TARGET_RANGE::LINE_BACK: return {6, 7, 8};
    case TARGET_RANGE::PANEL_CROSS: return {1, 3, 4, 5, 7};
    case TARGET_RANGE::PANEL_X: return {0, 2, 4, 6, 8};
    case TARGET_RANGE::PANEL_ALL: return Panels::all();
    default: break;
    }
    if (panel < 0 || panel > 8) return {};
    // Panels count row by row, three to a row. Seen on the facing field, panel 3 (row 1, column 0)
    // lies in column 2.
    const int row = panel / 3, column = isMirvekTeam ? 2 - panel % 3 : panel % 3;
    const Panels sameLine{row * 3, row * 3 + 1, row * 3 + 2}, sameColumn{column, column + 3, column + 6};
    switch (range) {
    case TARGET_RANGE::SAME_COLUMN: return sameColumn;
    case TARGET_RANGE::SAME_LINE: return sameLine;
    case TARGET_RANGE::SAME_PANEL: return sameLine | sameColumn;
    case TARGET_RANGE::SAME_PANEL_SLOW: {
        const int at = row * 3 + column;
        // The cut with the row stops a step sideways from wrapping: from panel 3, at - 1 is 2,
        // which belongs to the row above, so {0, 3, 4, 6} remains.
        return Panels{at, at - 3, at + 3} | (sameLine & Panels{at - 1, at + 1});
    }
    default: return {};
    }
}

MGStageInfo::Range MGStageInfo::GetRange(TARGET_RANGE range, const MGChrParam& trigger) const {
    Range found{*this, {}};
    // Both serve as indexes of a field: own is the trigger's side, other the one it faces.
    const bool own = trigger.IsEnemy(), other = !own;
    const int panel = trigger.FieldNumber();
    if (range != TARGET_RANGE::NORMAL_ATTACK && range != TARGET_RANGE::BACK_ATTACK) {
        found.panels[other] = getRangePanelList(range, panel, true);
        found.panels[own] = getRangePanelList(range, panel, false);
        return found;
    }
    // The first living unit of the facing column, from the front or from the back
    for (int p : getRangePanelList(TARGET_RANGE::SAME_COLUMN, panel, true)) {
        auto* unit = _battle.BattleInfo.getFieldChrParam(getCharaID(p, other), other);
        if (!unit || unit->IsDead()) continue;
        // Overwritten on each pass: a normal attack stops at the first living unit, a back attack
        // runs on and keeps the last. From panel 0 the column is 2, 5, 8; with units alive on 2
        // and 8 they hit 2 and 8 respectively.
        found.panels[other] = {p};
        if (range == TARGET_RANGE::NORMAL_ATTACK) break;
    }
    return found;
}

bool MGStageInfo::Range::has(const MGChrParam& unit) const {
    const int panel = unit.FieldNumber();
    // The map must name this very unit on the panel, so one that has moved since the last rebuild
    // is not found at its new place.
    return !unit.IsDead() && panels[unit.IsEnemy()].has(panel) &&
           stage.getCharaID(panel, unit.IsEnemy()) == unit.DeckID();
}

Panels MGStageInfo::getMovableFieldIndexList(int panel, bool isEnemy) const {
    auto& battle = _battle.BattleInfo;
    auto* unit = battle.getFieldChrParam(getCharaID(panel, isEnemy), isEnemy);
    const bool isSlow = unit && unit->isStatusError(SKILL::STATUSERROR_CODE::SLOW);
    Panels movable = getRangePanelList(isSlow ? TARGET_RANGE::SAME_PANEL_SLOW : TARGET_RANGE::SAME_PANEL, panel, false);
    for (int p : movable) {
        auto* other = battle.getFieldChrParam(getCharaID(p, isEnemy), isEnemy);
        // An occupied panel stays open for an exchange unless its unit has a live ailment that is
        // enabled for EXCHANGE_MOVE.
        if (other && !other->checkStatusErrorEffect(SKILL::STATUSERROR_EFFECT::EXCHANGE_MOVE)) movable.remove(p);
    }
    return movable;
}

bool MGStageInfo::onMovePanelCheck(int startPanel, int endPanel, bool isEnemy) const {
    return startPanel != endPanel && getMovableFieldIndexList(startPanel, isEnemy).has(endPanel);
}

// Who stands where

int MGStageInfo::getCharaID(int panel, bool isEnemy) const {
    return panel >= 0 && panel < 9 ? _fields[isEnemy].charaIds[panel] : -1;
}

void MGStageInfo::UpdateFieldDic() {
    for (bool isEnemy : {false, true}) {
        auto& ids = _fields[isEnemy].charaIds;
        // Cleared first, or a panel that a unit has left would keep its id. Dead units vanish from
        // the map here.
        std::fill(std::begin(ids), std::end(ids), -1);
        for (MGChrParam* unit : _battle.BattleInfo.Field(isEnemy))
            if (!unit->IsDead() && unit->FieldNumber() >= 0 && unit->FieldNumber() < 9)
                ids[unit->FieldNumber()] = unit->DeckID();
    }
}

Panels MGStageInfo::livingUnits(bool isEnemy) const {
    Panels panels;
    for (MGChrParam* unit : _battle.BattleInfo.Field(isEnemy))
        if (!unit->IsDead()) panels.add(unit->FieldNumber());
    return panels;
}
Panels MGStageInfo::freePanels(bool isEnemy) const { return Panels::all() - livingUnits(isEnemy); }

// Paint

void MGStageInfo::UpdateFieldRideFlg() {
    // Painting comes first, so that the check below sees the panels just added.
    updateFieldRideEvenOnceFlg(livingUnits(false), livingUnits(true), false);
    for (bool isEnemy : {false, true})
        if (auto& field = _fields[isEnemy]; field.isRideFill != GetAllRideFlg(isEnemy)) {
            // The flag flips only when the field becomes full or stops being so; the sound is thus
            // played once for each completion and not at every update.
            field.isRideFill = !field.isRideFill;
            _battle.View().setRideFill(isEnemy, field.isRideFill);
            if (field.isRideFill) _battle.PlaySound("RES_ID_SE_GUARDIAN_MAGICSQUARE_COMPLETE");
        }
}

void MGStageInfo::updateFieldRideEvenOnceFlg(Panels player, Panels enemy, bool isDelete) {
    // Must be counted before the paint is changed, as afterwards no panel would be new. Only the
    // player's side earns points.
    if (int count = (player - _fields[false].ride).size(); count > 0 && !isDelete)
        _battle.MasteryManager.AddMasteryPoint(MASTERY_DIV::FILLED_PAINT, count);
    for (bool isEnemy : {false, true}) {
        auto& ride = _fields[isEnemy].ride;
        // Holds just the panels whose state differs, taken before ride is overwritten: with 0 and
        // 1 painted, painting 1 and 2 redraws only 2.
        const Panels panels = isEnemy ? enemy : player, changed = isDelete ? panels & ride : panels - ride;
        ride = isDelete ? ride - panels : ride | panels;
        for (int panel : changed) _battle.View().updatePanel(panel, isEnemy);
    }
}

void MGStageInfo::ClearPanelRideFlg(bool isEnemy) {
    const Panels all = Panels::all(), none;
    // The other side gets an empty set and stays as it is. isRideFill is left alone, so the view
    // learns of the cleared field at the next UpdateFieldRideFlg.
    updateFieldRideEvenOnceFlg(isEnemy ? none : all, isEnemy ? all : none, true);
}

Panels MGStageInfo::getRaidPanelList(bool isRaid, bool isEnemy) const {
    Panels panels = isRaid ? _fields[isEnemy].ride : Panels::all() - _fields[isEnemy].ride;
    for (int panel : panels)
        if (getCharaID(panel, isEnemy) > 0) panels.remove(panel);
    return panels;
}

void MGStageInfo::setDamage(int panel, bool isEnemy, bool isOverall) {
    // A panel breaks once; further hits on it do not reach the view.
    if (!Panels::all().has(panel) || isDamageMax(panel, isEnemy)) return;
    _fields[isEnemy].broken.add(panel);
    _battle.View().setDamage(panel, isEnemy, isOverall);
}

// Items

void MGStageInfo::LotteryFieldItem() {
    auto& drops = _battle.Record().fieldInfo->FIELD_DROP_INFO;
    const int index = _battle.NetworkRandom.LotteryIndex(_dropRates);
    if (index < 0 || index >= int(drops.size()) || drops[std::size_t(index)]->ITEM_CODE == 0) return;
    // Starts with the owner's field on either client. Each drop draws its own random number, so
    // the order decides which field gets which draw.
    const bool first = !_battle.BattleData.IsOwner;
    for (bool isEnemy : {first, !first}) DropFieldItem(drops[std::size_t(index)], isEnemy);
}

bool MGStageInfo::DropFieldItem(const Item& item, bool isEnemy) {
    Panels free = freePanels(isEnemy);
    for (int panel : free)
        if (getItem(panel, isEnemy)) free.remove(panel);
    // Returns before the draw, so a full field uses up no random number.
    if (free.empty()) return false;
    const int panel = free[_battle.NetworkRandom.GetRangeNumber(0, free.size())];
    _fields[isEnemy].items[panel] = item;
    _battle.View().updatePanel(panel, isEnemy);
    return true;
}

// Places the item on the named panel whoever stands there, and replaces one that lies there. An
// unknown code changes nothing.
void MGStageInfo::DropFieldItem(int itemCode, int panel, bool isEnemy) {
    Item item = GetDropItemInfo(itemCode);
    if (!item || panel < 0 || panel > 8) return;
    _fields[isEnemy].items[panel] = std::move(item);
    _battle.View().updatePanel(panel, isEnemy);
}

MGStageInfo::Item MGStageInfo::GetDropItemInfo(int itemCode) const {
    Item found;
    for (auto& item : _battle.Record().fieldInfo->FIELD_ITEM_LIST)
        if (item->ITEM_CODE == itemCode) found = item;
    return found;
}

void MGStageInfo::ReflectionFieldItem() {
    for (bool isEnemy : {false, true})
        for (MGChrParam* unit : _battle.BattleInfo.Field(isEnemy)) ReflectionFieldItem(*unit);
}

void MGStageInfo::ReflectionFieldItem(MGChrParam& unit) {
    const int panel = unit.FieldNumber();
    // The bounds are tested before getItem, which indexes the array unchecked.
    if (unit.IsDead() || panel < 0 || panel > 8 || !getItem(panel, unit.IsEnemy())) return;
    // The exchange empties the panel in the same step, so a second call finds nothing to take.
    unit.AddChrItem(std::exchange(_fields[unit.IsEnemy()].items[panel], nullptr));
    _battle.View().updatePanel(panel, unit.IsEnemy());
}
