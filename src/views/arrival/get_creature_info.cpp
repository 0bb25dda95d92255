#include "views/arrival/get_creature_info.hpp"
#include "core/records/readings.hpp"

void GetCreatureInfo::SetUnitData(const List<API_common::getUnitResult>& units) {
    for (auto& unit : units)
        if (unit && unit->charaInfo) _unitData.add(unit); // of any other there is nothing to show
}

GetCreatureInfo::Unit GetCreatureInfo::GetCurrentUnitData() const {
    return _unitIndex < int(_unitData.size()) ? _unitData[_unitIndex] : nullptr;
}

void GetCreatureInfo::Converted() {
    const Unit current = GetCurrentUnitData();
    chainCrystals(current->BEFORE_POINT + current->GET_POINT);
}

/// The Exp that one more copy would bring beyond the last step.
static int excessOf(const API_common::getUnitResult& owned) {
    int excess = owned.EXP_POINT + owned.charaInfo->INTERVAL_GET_EXP;
    for (auto& step : owned.charaInfo->LEVEL_UP_INFO)
        if (step->LEVEL >= owned.charaInfo->LEVEL) excess -= step->REQUIRE_EXP;
    return std::max(excess, 0);
}

void GetCreatureInfo::Mixed(const API_common::getUnitResult& owned) {
    const int crystals = owned.BEFORE_POINT + owned.OVER_GET_POINT;
    const bool full = owned.charaInfo->LEVEL >= owned.charaInfo->MAX_LEVEL;
    for (int i = _unitIndex; i < int(_unitData.size()); ++i) {
        const Unit copy = _unitData[i];
        if (copy->charaInfo->ITEM_CODE != owned.charaInfo->ITEM_CODE) continue;
        const Unit& now = _unitData[i] = API_common::Clone(owned);
        now->ID = copy->ID;
        now->SKIN_INFO = copy->SKIN_INFO;
        now->SKIN_GET_DIV = copy->SKIN_GET_DIV;
        now->BEFORE_POINT = crystals;
        if (i == _unitIndex) continue;
        if (full) now->GET_DIV = OWNED_AT_MAX;
        now->OVER_EXP_POINT = excessOf(owned);
        now->OVER_GET_POINT = now->OVER_EXP_POINT / 5; // as the question says
    }
    chainCrystals(crystals);
}

void GetCreatureInfo::chainCrystals(int crystals) {
    for (int i = _unitIndex + 1; i < int(_unitData.size()); ++i) _unitData[i]->BEFORE_POINT = crystals;
}

void showFromBefore(API_common::getUnitResult& result) {
    auto& unit = *result.charaInfo;
    unit.TOTAL_ATTACK = result.BEFORE_ATTACK;
    unit.TOTAL_HP = result.BEFORE_HP;
    unit.TOTAL_SPEED = result.BEFORE_SPEED;
    unit.INTERVAL_GET_EXP = result.INTERVAL_GET_EXP;
    unit.NEXT_LEVEL_EXP = result.NEXT_LEVEL_EXP;
    unit.LEVEL = result.CURRENT_LEVEL;
}
