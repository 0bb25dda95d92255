#pragma once
#include "core/records/chara.hpp"
#include <functional>
#include <map>

/// The schedule of the units for which `isShown` holds: for each day from today (0) on, a line for each chance to get
/// one. What is open already counts as today's.
std::map<int, std::string> planByDay(const API_chara_getObtainPlan::result&,
                                     const std::function<bool(int itemCode)>& isShown);
