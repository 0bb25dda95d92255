/*
 * Keeps the cells in which units stand before a battle and turns them into position codes and
 * back. The constructor restores the last arrangement, and if that leaves the field empty it
 * starts afresh with the first living units. canSwap is to be asked before swap, which checks
 * nothing. positions reads the result out of the same _cells.
 */
#include "battle/view/placement/placement.hpp"
#include "core/tq_debug.hpp"
#include <algorithm>

Placement::Placement(const std::vector<Unit>& deck, const List<API_battle_getBattleInfo::position>& last) {
    restore(deck, last);
    if (fieldCount() == 0) placeFirstThree(deck);
}

void Placement::restore(const std::vector<Unit>& deck, const List<API_battle_getBattleInfo::position>& last) {
    std::vector<Unit> left = deck, homeless;
    for (auto& position : last) {
        // Searches only those not yet placed, and the erase below takes the found one out, so no
        // unit gets two cells.
        const auto found = std::ranges::find_if(
            left, [&](const Unit& unit) { return isAlive(unit) && unit->DeckOrder == position->DECK_ORDER; });
        if (found == left.end()) continue;
        const int code = position->POSITION_CODE;
        const bool isCell = code >= -SUBSTITUTE_NUM && code < PANELS;
        // Bench codes run from -1 to -6 and become cells 9 to 14: -1 gives 9 - 1 + 1 = 9. A code
        // out of range or a cell already taken makes the unit homeless.
        if (const int cell = isCell && code < 0 ? PANELS - 1 - code : code; isCell && !at(cell))
            _cells[std::size_t(cell)] = *found;
        else
            homeless.push_back(*found); // revived, for one: the fallen are reported far behind the bench
        left.erase(found);
    }
    // Done after the loop, so the homeless can't take a bench cell that a later position names.
    for (auto& unit : homeless) addToBench(unit);
}

void Placement::placeFirstThree(std::vector<Unit> deck) {
    static constexpr std::size_t START_POSITION_CODE[ELECTION_NUM] = {3, 5, 7};
    // Also clears a bench that restore has filled, or its units would be placed twice.
    _cells = {};
    for (std::size_t panel : START_POSITION_CODE)
        if (const auto first = std::ranges::find_if(deck, isAlive); first != deck.end()) {
            _cells[panel] = *first;
            deck.erase(first);
        }
    // The living come first, each group by deck order, so they get the bench cells before the
    // fallen.
    std::ranges::stable_sort(deck, {}, [](const Unit& unit) { return std::pair(!isAlive(unit), unit->DeckOrder); });
    for (auto& unit : deck) addToBench(unit);
}

void Placement::addToBench(const Unit& unit) {
    // With the bench full the unit gets no cell.
    if (const auto free = std::find(_cells.begin() + PANELS, _cells.end(), nullptr); free != _cells.end()) *free = unit;
}

int Placement::fieldCount() const { return PANELS - int(std::count(_cells.begin(), _cells.begin() + PANELS, nullptr)); }

bool Placement::canSwap(int from, int to) const {
    const auto refused = [](const auto&... why) {
        TQDebug::Log(why...);
        return false;
    };
    if (!isAlive(at(from))) return refused("ドラッグしたキャラクターが死亡しています");
    if (at(to)) return isAlive(at(to)) || refused("ドロップ対象のキャラクターが死亡しています");
    // From here on the target is empty. A bench unit may not go there, and a field unit may only
    // move to another panel, which keeps the field's number.
    if (isBench(from)) return refused("これ以上置けません");
    return !isBench(to) || refused("キャラ数が{0}体以下になってしまいます", ELECTION_NUM);
}

std::vector<Placement::Position> Placement::positions() const {
    std::vector<Position> all;
    int benchPlace = 0;
    // The bench is numbered without gaps: units in cells 9 and 12 get -1 and -2.
    for (int cell = 0; cell < CELLS; ++cell)
        if (at(cell)) all.push_back({at(cell), isBench(cell) ? --benchPlace : cell});
    return all;
}
