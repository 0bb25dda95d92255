#include "engine/draw/ray.hpp"
#include <cmath>

namespace engine {

/// How much room three directions span: 0 when they lie in one plane.
static float volume(Vec3 a, Vec3 b, Vec3 c) { return a.dot(b.cross(c)); }

Ray::Hit Ray::meet(const Affine& o) const {
    // from + distance * along = o.at + place.x * o.x + place.y * o.y, by Cramer's rule.
    Vec3 back = -along, way = from - o.at;
    float all = volume(o.x, o.y, back);
    if (std::abs(all) < 1e-12f) return {};
    return {volume(o.x, o.y, way) / all, {volume(way, o.y, back) / all, volume(o.x, way, back) / all}};
}

} // namespace engine
