#include "engine/ui/scroll_view.hpp"
#include "engine/ui/panel.hpp"

namespace engine {

COMPONENT(UIScrollView)

void UIScrollView::describe(Describe<UIScrollView> d) { d.field("length", &UIScrollView::length); }
void UIScrollView::drag(float dy) {
    auto panel = get<UIPanel>();
    Vec3 p = object()->position();
    object()->setPosition({p.x, p.y + dy, p.z});
    Vec2 offset = panel->clipOffset();
    panel->setClip(panel->clipSize(), {offset.x, offset.y - dy});
}

} // namespace engine
