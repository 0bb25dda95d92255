#pragma once
#include <algorithm>
#include <vector>

class MGChrParam;

/// Units in an order that matters. The battle owns them; they live as long as it does.
using ChrList = std::vector<MGChrParam*>;

inline bool contains(const ChrList& list, const MGChrParam* unit) {
    return std::find(list.begin(), list.end(), unit) != list.end();
}
