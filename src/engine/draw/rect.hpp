#pragma once
#include "engine/vector.hpp"
#include <string_view>

namespace engine {

/// A box, from its lower left: y goes up.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    bool operator==(const Rect&) const = default;
    float right() const { return x + width; }
    float top() const { return y + height; }
    /// With its left and lower edge, without the others: boxes side by side share no point.
    bool contains(Vec2 p) const { return p.x >= x && p.x < right() && p.y >= y && p.y < top(); }
};

bool readText(std::string_view text, Rect&);

} // namespace engine
