#pragma once
#include "engine/vector.hpp"
#include <optional>

/// One of the 18 panels, and where it lies on the stage: y is up, the player's field lies towards +z.
struct FieldPlace {
    int index = 0;
    bool isEnemy = false;

    static constexpr float WIDTH = 100, DEPTH = 78;
    static constexpr float FRONT_ROW = 55; ///< how far its middle lies from the line between the fields

    bool operator==(const FieldPlace&) const = default;

    /// Its middle.
    constexpr engine::Vec3 position() const {
        const engine::Vec3 own{float(index % 3 - 1) * WIDTH, 0, FRONT_ROW + DEPTH * float(index / 3)};
        return isEnemy ? -own : own;
    }
    /// The one on which a point of the floor lies.
    static constexpr std::optional<FieldPlace> at(engine::Vec3 point) {
        const bool isEnemy = point.z < 0;
        const engine::Vec3 own = isEnemy ? -point : point;
        const float column = own.x / WIDTH + 1.5f, row = (own.z - FRONT_ROW) / DEPTH + 0.5f;
        if (column < 0 || column >= 3 || row < 0 || row >= 3) return {};
        return FieldPlace{int(row) * 3 + int(column), isEnemy};
    }
};

/// The depth of what stands at a point of the floor: a row covers those behind it, and has this many layers of its own.
/// Pictures of one layer are drawn together. Effects lie above 0, and what is lifted right below them.
constexpr int ROW_LAYERS = 8, LIFTED_DEPTH = -ROW_LAYERS;
constexpr int depthAt(engine::Vec3 point) {
    return -100 + ROW_LAYERS * int((point.z + FieldPlace::FRONT_ROW) / FieldPlace::DEPTH + 2.5f);
}
