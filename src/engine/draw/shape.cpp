#include "engine/draw/shape.hpp"
#include <cstdio>

namespace engine {

bool readText(std::string_view t, Color& c) {
    if ((t.size() != 7 && t.size() != 9) || t[0] != '#') return false;
    unsigned v[4] = {0, 0, 0, 255};
    for (std::size_t i = 1; i < t.size(); i += 2)
        if (std::sscanf(std::string(t.substr(i, 2)).c_str(), "%2x", &v[i / 2]) != 1) return false;
    c = {v[0] / 255.f, v[1] / 255.f, v[2] / 255.f, v[3] / 255.f};
    return true;
}

Affine Affine::place(const Object& o) {
    Affine a;
    a.at = o.position();
    auto& s = o.scale();
    a.x.x = s.x, a.y.y = s.y, a.z.z = s.z;
    if (auto& r = o.rotation(); !(r == Vec3{})) {
        auto turn = [&](float degrees, int axis) {
            Affine t;
            float c = std::cos(degrees * float(M_PI / 180)), n = std::sin(degrees * float(M_PI / 180));
            if (axis == 0) t.y = {0, c, n}, t.z = {0, -n, c};
            if (axis == 1) t.x = {c, 0, -n}, t.z = {n, 0, c};
            if (axis == 2) t.x = {c, n, 0}, t.y = {-n, c, 0};
            return t;
        };
        Affine size = a;
        size.at = {};
        a = turn(r.y, 1) * turn(r.x, 0) * turn(r.z, 2) * size;
        a.at = o.position();
    }
    return a;
}

} // namespace engine
