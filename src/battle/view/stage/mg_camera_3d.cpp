/*
 * Fits a design of fixed proportions into the screen and swaps the picture behind the stage's
 * floor.
 */
#include "battle/view/stage/mg_camera_3d.hpp"
#include "engine/window/application.hpp"

COMPONENT(MGCamera_Background)
COMPONENT(MGCamera_3d)

engine::Rect MGCamera_3d::calcAspect(float baseWidth, float baseHeight) const {
    const auto& screen = engine::Application::of(*this).canvas.screen();
    // Above 1 the screen is wider than the design and the sides stay free: 640 by 960 on 1920 by
    // 1080 gives 2.67, so a width of 0.375 that starts at 0.3125.
    const float wider = float(screen.width()) / float(screen.height()) / (baseWidth / baseHeight);
    const float width = std::min(1 / wider, 1.f), height = std::min(wider, 1.f);
    return {(1 - width) / 2, (1 - height) / 2, width, height};
}

void MGCamera_3d::setBackground(Handle<engine::UIPanel> image) {
    // The former is hidden before the new one is shown, so setting the same picture again leaves
    // it visible.
    if (const auto former = std::exchange(backgroundImageTex, image)) former->object()->setActive(false);
    if (!image) return;
    image->setDepth(_floor->depth() - 1);
    image->object()->setActive(true);
}
