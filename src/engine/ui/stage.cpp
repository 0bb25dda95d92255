#include "engine/ui/stage.hpp"
#include "engine/ui/canvas.hpp"

namespace engine {

COMPONENT(UIStage)

void UIStage::describe(Describe<UIStage> d) {
    d.base<UIPanel>().field("eye", &UIStage::eye).field("pitch", &UIStage::pitch).field("view", &UIStage::view);
}

Matrix UIStage::matrix(float& scale) {
    auto& r = Canvas::now->renderer;
    scale = r.height;
    float s = std::sin(pitch * float(M_PI / 180)), c = std::cos(pitch * float(M_PI / 180));
    Affine w = world();
    Matrix model{{w.x.x, w.x.y, w.x.z, 0, w.y.x, w.y.y, w.y.z, 0, w.z.x, w.z.y, w.z.z, 0, w.at.x, w.at.y, w.at.z, 1}};
    Matrix look{{1, 0, 0, 0, 0, c, s, 0, 0, -s, c, 0, -eye.x, -(c * eye.y - s * eye.z), -(s * eye.y + c * eye.z), 1}};
    // The view is the page's, whatever screen is round it.
    float f = Canvas::now->height * Canvas::now->unit / std::tan(view * float(M_PI / 360)), near = 10, far = 10000;
    Matrix lens{{f / r.width, 0, 0, 0, 0, f / r.height, 0, 0, 0, 0, (far + near) / (near - far), -1, 0, 0,
                 2 * far * near / (near - far), 0}};
    return lens * look * model;
}
float UIStage::distance(const Affine& a) const {
    float s = std::sin(pitch * float(M_PI / 180)), c = std::cos(pitch * float(M_PI / 180));
    return s * (eye.y - a.at.y) + c * (eye.z - a.at.z);
}
float UIStage::pixelsAt(const Affine& a) const {
    return Canvas::now->height * Canvas::now->unit / 2 / std::tan(view * float(M_PI / 360)) / distance(a);
}

} // namespace engine
