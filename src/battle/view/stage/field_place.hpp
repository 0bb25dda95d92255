#pragma once
#include "engine/vector.hpp"
#include <optional>

/// One of the 18 panels, and where it lies on the stage: y is up, the player's field lies towards +z.
struct FieldPlace {
    int index = 0;
    bool isEnemy = false;

    static constexpr float WIDTH = 100;
    static constexpr float GAP = 16; ///< from the line between the fields to each

    bool operator==(const FieldPlace&) const = default;

    /// The opponent's are seen at a flatter angle: they are deeper, so that no card hides the numbers of the one
    /// behind.
    constexpr float depth() const { return isEnemy ? 94 : 78; }
    /// From 0 for the farthest to 5.
    constexpr int rowFromAfar() const { return isEnemy ? 2 - index / 3 : 3 + index / 3; }
    /// Its middle.
    constexpr engine::Vec3 position() const {
        const engine::Vec3 own{float(index % 3 - 1) * WIDTH, 0, GAP + depth() * (float(index / 3) + 0.5f)};
        return isEnemy ? -own : own;
    }
    /// The one on which a point of the floor lies.
    static constexpr std::optional<FieldPlace> at(engine::Vec3 point) {
        FieldPlace place{0, point.z < 0};
        const engine::Vec3 own = place.isEnemy ? -point : point;
        const float column = own.x / WIDTH + 1.5f, row = (own.z - GAP) / place.depth();
        if (column < 0 || column >= 3 || row < 0 || row >= 3) return {};
        place.index = int(row) * 3 + int(column);
        return place;
    }
};

/// What lies over what on the stage. Neighbours in this order that share an atlas are drawn in one call.
namespace StageDepth {

/// A row of cards covers those behind it, and has so many layers of its own.
constexpr int ROW = 8;
/// From a card's row: on the card behind it, but for that one's numbers.
constexpr int BELOW_NUMBERS_BEHIND = 4 - ROW;

constexpr int PICTURES = -130; ///< of all cards that stand still, one layer for each atlas: their frames hide the seams
constexpr int ITEMS = -125;
constexpr int STANDING = -120, MOVING = STANDING + 6 * ROW; ///< the farthest row
constexpr int LIFTED = -2 * ROW;                            ///< effects lie above 0

} // namespace StageDepth
