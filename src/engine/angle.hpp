#pragma once
#include <numbers>

namespace engine {

/// Objects turn in degrees; sines want radians.
constexpr float radiansOf(float degrees) { return degrees * float(std::numbers::pi / 180); }
constexpr float degreesOf(float radians) { return radians * float(180 / std::numbers::pi); }

} // namespace engine
