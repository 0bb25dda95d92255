#pragma once
#include "views/units/parsed_data_servant.hpp"
#include <algorithm>
#include <array>

/// How a list of units is sorted and filtered. As it is made, it shows all as they come.
struct SortInfo {
    enum BTN_SORT { COST, RARE, NEW, ATK, HP, SPD, NONE };

    BTN_SORT key = NONE;
    bool isAscend = true;
    std::array<bool, 3> filterAttr{true, true, true};                   ///< stone, scissors, paper
    std::array<bool, 6> filterCost{true, true, true, true, true, true}; ///< to 7, 11, 15, 19, 23, and beyond
    /// Words that must all stand in a unit's name, its kins or what its skills do.
    std::string searchText;
};

/// A `SortInfo`, made ready to judge many units. With a hero, costs are those in his decks.
class UnitSieve {
public:
    UnitSieve(SortInfo, const ParsedData_ServantStatic* hero);

    bool Shows(const ParsedData_ServantStatic&) const;
    /// The smaller comes first.
    long long Rank(const ParsedData_ServantStatic&) const;

private:
    SortInfo _info;
    const ParsedData_ServantStatic* _hero;
    std::vector<std::string> _words;
};

/// A new list of the units that pass, sorted; equal ones, and all without a key, keep their order.
List<ParsedData_ServantUniq> GetSortCreatureList(const SortInfo&, const List<ParsedData_ServantUniq>& baseList,
                                                 const ParsedData_ServantStatic* hero = nullptr);
