#include "engine/ui/stage.hpp"
#include "engine/draw/screen.hpp"

namespace engine {

COMPONENT(UIStage)

void UIStage::describe(Describe<UIStage> d) { d.base<UIPanel>().field("camera", &UIStage::_camera); }

Ray::Hit UIStage::meet(const Affine& place, Vec2 page) const {
    return _camera ? _camera->ray(page).meet(place) : Ray::Hit();
}

float UIStage::pixels(const Screen& screen) const { return pixelsAt(Affine::ofTree(*object()).at, screen); }

Matrix UIStage::view(const Screen& screen, float) const {
    if (!_camera) return {};
    float x = 2 / screen.pageSize().x, y = 2 / screen.pageSize().y;
    Affine a = Affine::ofTree(*object());
    Matrix place{{a.x.x, a.x.y, a.x.z, 0, a.y.x, a.y.y, a.y.z, 0, a.z.x, a.z.y, a.z.z, 0, a.at.x, a.at.y, a.at.z, 1}};
    Matrix fit{{x, 0, 0, 0, 0, y, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1}};
    return fit * _camera->matrix() * place;
}

float UIStage::distance(Vec3 place) const { return _camera ? _camera->distance(place) : 1; }

float UIStage::pixelsAt(Vec3 place, const Screen& screen) const {
    return _camera ? _camera->sizeAt(place) * screen.unit() : 1;
}

} // namespace engine
