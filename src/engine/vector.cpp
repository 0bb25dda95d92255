#include "engine/vector.hpp"
#include <cmath>

namespace engine {

float Vec2::length() const { return std::sqrt(dot(*this)); }
float Vec3::length() const { return std::sqrt(dot(*this)); }

} // namespace engine
