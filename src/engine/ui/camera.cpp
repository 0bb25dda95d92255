#include "engine/ui/camera.hpp"
#include "engine/draw/screen.hpp"
#include "engine/look_along.hpp"
#include <cmath>

namespace engine {

COMPONENT(UICamera)

void UICamera::describe(Describe<UICamera> d) { d.field("fieldOfView", &UICamera::_fieldOfView); }

void UICamera::onWritten() { object()->touch(); }

/// How far away a unit is as large as one of the page.
float UICamera::lens() const { return Screen::page.y / 2 / std::tan(_fieldOfView * float(M_PI / 360)); }

float UICamera::distance(Vec3 place) const {
    Affine a = Affine::ofTree(*object());
    return (a.at - place).dot(a.z);
}

Vec2 UICamera::toPage(Vec3 place) const {
    Affine a = Affine::ofTree(*object());
    Vec3 way = place - a.at;
    float size = lens() / -way.dot(a.z);
    return Vec2{way.dot(a.x), way.dot(a.y)} * size;
}

Ray UICamera::ray(Vec2 page) const {
    Affine a = Affine::ofTree(*object());
    return {a.at, a({page.x, page.y, -lens()}) - a.at};
}

Matrix UICamera::matrix() const {
    Affine a = Affine::ofTree(*object());
    float k = lens(), x = a.x.dot(a.at), y = a.y.dot(a.at), z = a.z.dot(a.at);
    // Nothing is too near or too far: z stays 0.
    return {{a.x.x * k, a.y.x * k, 0, -a.z.x, a.x.y * k, a.y.y * k, 0, -a.z.y, a.x.z * k, a.y.z * k, 0, -a.z.z, -x * k,
             -y * k, 0, z}};
}

void UICamera::face(Object& o) const {
    Vec3 from = Affine::ofTree(o).at, to = Affine::ofTree(*object()).at;
    lookAlong(o, {0, from.y - to.y, from.z - to.z});
}

} // namespace engine
