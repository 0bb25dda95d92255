#pragma once
#include "views/units/parsed_data_servant.hpp"
#include "views/units/ui_common_object_servant_detail_levelup_gauge.hpp"
#include <algorithm>

/// What the step from that level needs in all; 0 for a unit without steps.
inline int getRequireExp(const ParsedData_ServantStatic& unit, int level) {
    auto& steps = unit.LEVEL_UP_INFO();
    return steps.empty() ? 0 : steps[std::clamp(level, 1, int(steps.size())) - 1]->REQUIRE_EXP;
}

inline UICommonObject_ServantDetailLevelupGauge::Reading readingOf(const ParsedData_ServantStatic& unit) {
    return {unit.LEVEL(), unit.INTERVAL_GET_EXP(), getRequireExp(unit, unit.LEVEL())};
}

/// The soul crystals that its next step costs: one for each Exp that is missing.
inline int GetLevelupDustPoint(const ParsedData_ServantStatic& unit) {
    return unit.LEVEL() >= unit.MAX_LEVEL() || unit.LEVEL_UP_INFO().empty() ? 0 : unit.NEXT_LEVEL_EXP();
}
