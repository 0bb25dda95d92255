#pragma once
#include "views/units/character_thumbnail_info.hpp"
#include <array>

/// Who begins where: the nine panels of the field and the bench's six cells, as the player arranges them. Cells 0 to 8
/// are the panels, the bench follows.
class Placement {
public:
    static constexpr int ELECTION_NUM = 3, SUBSTITUTE_NUM = 6, PANELS = 9, CELLS = PANELS + SUBSTITUTE_NUM;
    using Unit = Ref<CharacterThumbnailInfo>;

    Placement() = default;
    /// As they stood last time; without a last time, the first three who live on the field.
    Placement(const std::vector<Unit>& deck, const List<API_battle_getBattleInfo::position>& last);

    static bool isBench(int cell) { return cell >= PANELS; }
    static bool isAlive(const Unit& unit) { return unit && unit->HP > 0; }

    /// None for an empty cell.
    const Unit& at(int cell) const { return _cells[std::size_t(cell)]; }
    int fieldCount() const;

    /// The fallen stay where they are, and the field keeps its number.
    bool canSwap(int from, int to) const;
    void swap(int from, int to) { std::swap(_cells[std::size_t(from)], _cells[std::size_t(to)]); }

    struct Position {
        Unit unit;
        int code; ///< a panel, or a place on the bench from -1 on
    };
    /// The field first.
    std::vector<Position> positions() const;

private:
    void restore(const std::vector<Unit>& deck, const List<API_battle_getBattleInfo::position>& last);
    void placeFirstThree(std::vector<Unit> deck);
    void addToBench(const Unit&);

    std::array<Unit, CELLS> _cells;
};
