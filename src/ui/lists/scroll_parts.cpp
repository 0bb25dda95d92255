/*
 * Builds the objects that scroll lists share below a root widget: a view on a panel, a drag area
 * and a place for the bar.
 */
#include "ui/lists/scroll_parts.hpp"
#include "engine/ui/drag_scroll_view.hpp"
#include "engine/ui/panel.hpp"
#include <cmath>

UIScrollView& makeScrollView(UIWidget& root, int panelDepth, ClipMode clipMode, Vec2 softness) {
    auto panel = root.object()->create("ScrollView")->add<UIPanel>();
    panel->setDepth(panelDepth);
    // Without soft clipping the panel gets no clip and `softness` goes unused.
    if (clipMode == ClipMode::SoftClip) panel->setClip(root.size()), panel->setSoftness(softness);
    auto view = panel->object()->add<UIScrollView>();
    view->setViewSize(root.size());
    return *view;
}

Object& makeDragArea(UIWidget& root, UIScrollView& view) {
    auto area = root.object()->create("DragScrollView")->add<UIWidget>();
    area->setSize(root.size());
    area->setDepth(root.depth() + 1);
    area->object()->add<UIDragScrollView>()->setView(&view);
    return *area->object();
}

Object& makeBarPlace(UIWidget& root, Vec2 offset) {
    Object* bar = root.object()->create("ScrollBar");
    // Rounded down before the offset is added: a width of 609 gives 304.
    bar->setPosition({std::floor(root.size().x / 2) + offset.x, offset.y, 0});
    return *bar;
}
