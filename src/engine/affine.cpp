#include "engine/affine.hpp"
#include "engine/angle.hpp"
#include <cmath>

namespace engine {

static Vec3 turned(const Affine& a, Vec3 p) { return a.x * p.x + a.y * p.y + a.z * p.z; }

Vec3 Affine::operator()(Vec3 p) const { return turned(*this, p) + at; }

Affine Affine::operator*(const Affine& inner) const {
    return {turned(*this, inner.x), turned(*this, inner.y), turned(*this, inner.z), (*this)(inner.at)};
}

static Affine turn(float degrees, int axis) {
    Affine a;
    float c = std::cos(radiansOf(degrees)), s = std::sin(radiansOf(degrees));
    if (axis == 0) a.y = {0, c, s}, a.z = {0, -s, c};
    if (axis == 1) a.x = {c, 0, -s}, a.z = {s, 0, c};
    if (axis == 2) a.x = {c, s, 0}, a.y = {-s, c, 0};
    return a;
}

Affine Affine::of(const Object& object) {
    Affine a;
    if (Vec3 r = object.rotation(); r != Vec3{}) a = turn(r.y, 1) * turn(r.x, 0) * turn(r.z, 2);
    Vec3 s = object.scale();
    return {a.x * s.x, a.y * s.y, a.z * s.z, object.position()};
}

Affine Affine::ofTree(const Object& object) {
    Affine a = of(object);
    for (Object* o = object.parent(); o; o = o->parent()) a = of(*o) * a;
    return a;
}

Affine Affine::within(const Object& object, const Object& above) {
    Affine a;
    for (auto o = &object; o && o != &above; o = o->parent()) a = of(*o) * a;
    return a;
}

Affine Affine::inverse() const {
    Vec3 u = y.cross(z), v = z.cross(x), w = x.cross(y);
    float room = x.dot(u), k = room == 0 ? 0 : 1 / room; // a flattened thing has no way back
    Affine back{{u.x * k, v.x * k, w.x * k}, {u.y * k, v.y * k, w.y * k}, {u.z * k, v.z * k, w.z * k}, {}};
    back.at = -back(at);
    return back;
}

Vec2 Affine::back(Vec2 p) const {
    float u = p.x - at.x, v = p.y - at.y, area = x.x * y.y - x.y * y.x;
    return area == 0 ? Vec2{} : Vec2{(u * y.y - v * y.x) / area, (v * x.x - u * x.y) / area};
}

Vec3 Affine::sizes() const {
    bool mirrored = x.cross(y).dot(z) < 0; // a mirrored thing keeps its mirror in x
    return {mirrored ? -x.length() : x.length(), y.length(), z.length()};
}

Vec3 Affine::rotation() const {
    Vec3 s = sizes();
    if (s.x == 0 || s.y == 0 || s.z == 0) return {};
    float sine = -z.y / s.z, degrees = 180 / float(M_PI);
    if (std::abs(sine) > 0.99999f) // straight up or down: the other two turns are one
        return {std::copysign(90.f, sine), std::atan2(-x.z / s.x, x.x / s.x) * degrees, 0};
    return {std::asin(sine) * degrees, std::atan2(z.x, z.z) * degrees, std::atan2(x.y / s.x, y.y / s.y) * degrees};
}

float Affine::scale() const { return x.length(); }

} // namespace engine
