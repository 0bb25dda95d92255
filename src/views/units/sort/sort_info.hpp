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

/// A new list of the items that pass, sorted; equal ones, and all without a key, keep their order. `unitOf` gives a
/// pointer to an item's unit: one that has none is left out.
template <class R> List<R> GetSortCreatureList(const SortInfo& info, const List<R>& baseList,
                                               std::invocable<const Ref<R>&> auto unitOf,
                                               const ParsedData_ServantStatic* hero = nullptr) {
    const UnitSieve sieve(info, hero);
    std::vector<std::pair<long long, std::size_t>> ranked;
    for (std::size_t i = 0; i < baseList.size(); ++i)
        if (const auto& unit = unitOf(baseList[i]); unit && sieve.Shows(*unit))
            ranked.emplace_back(sieve.Rank(*unit), i);
    std::ranges::sort(ranked);
    List<R> sorted;
    for (auto [rank, i] : ranked) sorted.add(baseList[i]);
    return sorted;
}

/// The same for a list of the units themselves.
template <std::derived_from<ParsedData_ServantStatic> R>
List<R> GetSortCreatureList(const SortInfo& info, const List<R>& baseList,
                            const ParsedData_ServantStatic* hero = nullptr) {
    return GetSortCreatureList(info, baseList, [](const Ref<R>& unit) { return unit.get(); }, hero);
}
