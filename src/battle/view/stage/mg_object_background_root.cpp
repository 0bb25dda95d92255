/*
 * Sets up an area's picture and effect once in `setUp`, then dims or brightens the picture each
 * frame, depending on whether the stage's camera is at rest.
 */
#include "battle/view/stage/mg_object_background_root.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/mg_template_manager.hpp"
#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "battle/view/stage/mg_camera_3d.hpp"
#include "engine/ui/texture.hpp"

COMPONENT(MGObject_BackgroundRoot)

void MGObject_BackgroundRoot::describe(Describe<MGObject_BackgroundRoot> d) {
    d.field("_texture", &MGObject_BackgroundRoot::_texture);
}

void MGObject_BackgroundRoot::setUp(const Area& area, MG3dStageWork& stage) {
    _stage = &stage;
    const auto painted = object()->below<MGCamera_Background>()->targetTex;
    auto& templates = MGManager::TemplateManager();
    if (templates.has(pictureOf(area))) _texture->setTexture(templates.get<Texture>(pictureOf(area)));
    if (templates.has(effectOf(area))) templates.make(effectOf(area), *painted->object());
    Handle(stage.object()->below<MGCamera_3d>())->setBackground(painted);
}

void MGObject_BackgroundRoot::onUpdate() {
    if (!_stage) return;
    // The whole way between 1 and 0.55 takes a quarter of a second: 0.45 / 0.25 = 1.8 a second, or
    // 0.03 in a frame of 1/60 s.
    constexpr float dark = 0.55f, perSecond = (1 - dark) / 0.25f;
    const float step = perSecond * float(frames().delta);
    // The texture's red channel is itself the memory of the current light.
    const float light = std::clamp(_texture->color().r + (_stage->isCameraAtRest() ? step : -step), dark, 1.f);
    _texture->setColor({light, light, light});
}
