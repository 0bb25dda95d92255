#pragma once
#include "engine/describe.hpp"
#include <cmath>

namespace engine {

/// Straight colour as people write it ("#f2b544", "#f2b54480"); the renderer premultiplies.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
    Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
};

struct Rect {
    float x = 0, y = 0, w = 0, h = 0; ///< left, lower edge, size: y goes up
};

/// Turns, sizes and moves points: three columns and a place.
struct Affine {
    Vec3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, at;
    Vec3 operator()(float u, float v) const {
        return {x.x * u + y.x * v + at.x, x.y * u + y.y * v + at.y, x.z * u + y.z * v + at.z};
    }
    Vec3 turn(Vec3 p) const {
        return {x.x * p.x + y.x * p.y + z.x * p.z, x.y * p.x + y.y * p.y + z.y * p.z,
                x.z * p.x + y.z * p.y + z.z * p.z};
    }
    Affine operator*(const Affine& b) const {
        Vec3 t = turn(b.at);
        return {turn(b.x), turn(b.y), turn(b.z), {t.x + at.x, t.y + at.y, t.z + at.z}};
    }
    static Affine place(const Object& o);
};

struct Matrix {
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};
    Matrix operator*(const Matrix& b) const;
};

} // namespace engine
