/*
 * Filters and sorts units by a SortInfo. GetSortCreatureList builds one sieve, which splits the
 * search text just once, then asks it of each unit whether it shows and at which rank. It sorts
 * pairs of rank and index, and collects the units in that order; the base list is not changed.
 */
#include "views/units/sort/sort_info.hpp"
#include "engine/utf8.hpp"

using Unit = ParsedData_ServantStatic;

static std::vector<std::string> wordsOf(const std::string& text) {
    std::vector<std::string> words(1);
    for (char32_t sign : engine::toCharacters(text))
        if (sign == U',' || sign == U' ' || sign == U'　')
            words.emplace_back();
        else
            engine::append(words.back(), sign);
    // Doubled or trailing separators leave empty words: "a, b" splits into "a", "" and "b". They
    // have to go, since an empty word is found in every text.
    std::erase(words, "");
    return words;
}

static bool mentions(const API_common::charaInfo& unit, const std::string& word) {
    auto has = [&](const std::string& text) { return text.find(word) != text.npos; };
    return has(unit.ITEM_NAME) || has(unit.UNIT_TYPE_NAME_1) || has(unit.UNIT_TYPE_NAME_2) ||
           has(unit.UNIT_TYPE_NAME_3) || std::ranges::any_of(unit.SKILL_INFO, [&](auto& skill) {
               // An entry may be null, and skills of other kinds are not searched.
               return skill &&
                      (skill->SKILL_DIV == Unit::SKILL_DIV_ABILITY || skill->SKILL_DIV == Unit::SKILL_DIV_CHARGE) &&
                      has(skill->SKILL_DETAIL);
           });
}

static std::size_t bandOf(int cost) {
    constexpr int highest[] = {7, 11, 15, 19, 23};
    // Finds the first limit that is not below the cost: 7 gives 0, 8 gives 1, 23 gives 4, and 24
    // or more gives 5, the last place in filterCost.
    return std::ranges::lower_bound(highest, cost) - highest;
}

UnitSieve::UnitSieve(SortInfo info, const Unit* hero)
    : _info(std::move(info)), _hero(hero), _words(wordsOf(_info.searchText)) {}

bool UnitSieve::Shows(const Unit& unit) const {
    // Attributes count from 1. A 0 wraps round to a huge unsigned number and fails the range test,
    // so such a unit is never shown.
    const auto attribute = std::size_t(unit.ATTRIBUTE() - 1);
    return attribute < _info.filterAttr.size() && _info.filterAttr[attribute] &&
           _info.filterCost[bandOf(unit.GetAffinityCost(_hero))] &&
           std::ranges::all_of(_words, [&](auto& word) { return mentions(*unit.ChrInfo(), word); });
}

long long UnitSieve::Rank(const Unit& unit) const {
    // In the order of BTN_SORT, whose value is the index here; the two must change together. The
    // last 0 stands for NONE and ranks all units alike.
    const long long values[] = {
        unit.GetAffinityCost(_hero), unit.RARE(), unit.GET_TIME(), unit.ATK(), unit.HP(), unit.SPD(), 0};
    return _info.isAscend ? values[_info.key] : -values[_info.key];
}

List<ParsedData_ServantUniq> GetSortCreatureList(const SortInfo& info, const List<ParsedData_ServantUniq>& baseList,
                                                 const Unit* hero) {
    const UnitSieve sieve(info, hero);
    std::vector<std::pair<long long, std::size_t>> ranked;
    for (std::size_t i = 0; i < baseList.size(); ++i)
        if (sieve.Shows(*baseList[i])) ranked.emplace_back(sieve.Rank(*baseList[i]), i);
    // Equal ranks are ordered by index. Only the rank is negated for a descending sort, so equal
    // units keep their order there too.
    std::ranges::sort(ranked);
    List<ParsedData_ServantUniq> sorted;
    for (auto [rank, i] : ranked) sorted.add(baseList[i]);
    return sorted;
}
