#include "engine/ui/stage.hpp"
#include "engine/draw/screen.hpp"
#include <cmath>

namespace engine {

COMPONENT(UIStage)

void UIStage::describe(Describe<UIStage> d) {
    d.base<UIPanel>().field("eye", &UIStage::_eye).field("pitch", &UIStage::_pitch);
    d.field("fieldOfView", &UIStage::_fieldOfView);
}

static float radians(float degrees) { return degrees * float(M_PI / 180); }

/// How far from the eye a thing of one unit fills one page unit.
static float lens(float fieldOfView) { return Screen::page.y / 2 / std::tan(radians(fieldOfView) / 2); }

/// A point as the camera sees it: right, up, and how far away.
Vec3 UIStage::seen(Vec3 p) const {
    float s = std::sin(radians(_pitch)), c = std::cos(radians(_pitch));
    float x = p.x - _eye.x, y = p.y - _eye.y, z = p.z - _eye.z;
    return {x, y * c - z * s, -y * s - z * c};
}

Vec2 UIStage::toPage(Vec3 world) const {
    Vec3 p = seen(world);
    float k = lens(_fieldOfView) / p.z;
    return {p.x * k, p.y * k};
}

UIStage::Ray UIStage::ray(Vec2 page) const {
    float s = std::sin(radians(_pitch)), c = std::cos(radians(_pitch)), depth = lens(_fieldOfView);
    return {_eye, {page.x, page.y * c - depth * s, -page.y * s - depth * c}};
}

UIStage::Hit UIStage::meet(const Ray& ray, const Object& plane) {
    // from + t * along = at + u * x + v * y, solved by Cramer's rule.
    Affine a = Affine::ofTree(plane);
    auto det = [](Vec3 p, Vec3 q, Vec3 r) {
        return p.x * (q.y * r.z - q.z * r.y) - p.y * (q.x * r.z - q.z * r.x) + p.z * (q.x * r.y - q.y * r.x);
    };
    Vec3 back{-ray.along.x, -ray.along.y, -ray.along.z};
    Vec3 way{ray.from.x - a.at.x, ray.from.y - a.at.y, ray.from.z - a.at.z};
    float all = det(a.x, a.y, back);
    if (std::abs(all) < 1e-9f) return {};
    float t = det(a.x, a.y, way) / all;
    return {t > 0, {det(way, a.y, back) / all, det(a.x, way, back) / all}, t};
}

float UIStage::pixels(const Screen& screen) const { return screen.unit(); }

Matrix UIStage::view(const Screen& screen, float) const {
    float s = std::sin(radians(_pitch)), c = std::cos(radians(_pitch));
    Affine a = Affine::ofTree(*object());
    Matrix model{{a.x.x, a.x.y, a.x.z, 0, a.y.x, a.y.y, a.y.z, 0, a.z.x, a.z.y, a.z.z, 0, a.at.x, a.at.y, a.at.z, 1}};
    Matrix camera{{1, 0, 0, 0, 0, c, s, 0, 0, -s, c, 0, -_eye.x, s * _eye.z - c * _eye.y, -s * _eye.y - c * _eye.z, 1}};
    constexpr float near = 10, far = 10000;
    float k = lens(_fieldOfView) * screen.unit() * 2;
    Matrix projection{{k / screen.width(), 0, 0, 0, 0, k / screen.height(), 0, 0, 0, 0, (far + near) / (near - far), -1,
                       0, 0, 2 * far * near / (near - far), 0}};
    return projection * camera * model;
}

float UIStage::distance(const Affine& a) const { return seen(a.at).z; }

float UIStage::pixelsAt(const Affine& a, const Screen& screen) const {
    return lens(_fieldOfView) * screen.unit() / distance(a);
}

} // namespace engine
