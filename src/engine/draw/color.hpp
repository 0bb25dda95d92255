#pragma once
#include <string_view>

namespace engine {

/// A colour as people write it ("#f2b544", "#f2b54480"): red, green, blue and how much it covers, each from 0 to 1.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    bool operator==(const Color&) const = default;
    /// What is left of white light after both.
    Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    Color withAlpha(float alpha) const { return {r, g, b, alpha}; }
};

/// Some share of the way from one to another.
inline Color mix(Color from, Color to, float share) {
    auto go = [share](float a, float b) { return a + (b - a) * share; };
    return {go(from.r, to.r), go(from.g, to.g), go(from.b, to.b), go(from.a, to.a)};
}

bool readText(std::string_view text, Color&);

} // namespace engine
