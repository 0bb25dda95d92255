#include "engine/ui/wrap_content.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/scroll_view.hpp"
#include <cmath>

namespace engine {

COMPONENT(UIWrapContent)

void UIWrapContent::describe(Describe<UIWrapContent> d) {
    d.base<UIArranger>().field("itemSize", &UIWrapContent::_itemSize);
}

void UIWrapContent::onStart() {
    UIArranger::onStart();
    auto view = object()->above<UIScrollView>();
    if (!view) return;
    view->setBounded(false);
    view->moved.subscribe(this, [this] { wrap(); });
}

bool UIWrapContent::across() const {
    auto view = object()->above<UIScrollView>();
    return !view || view->axes() != UIScrollView::Axes::Vertical;
}

void UIWrapContent::place(const std::vector<Object*>& items) {
    float at = 0;
    for (auto o : items) {
        put(*o, across() ? at : 0, across() ? 0 : -at);
        at += _itemSize;
    }
    wrap(items);
}

/// Takes each to the side where it is nearest to the middle of what is seen.
void UIWrapContent::wrap(const std::vector<Object*>& items) {
    auto view = object()->above<UIScrollView>();
    if (!view || _itemSize <= 0 || items.empty()) return;
    Vec2 middle = view->get<UIPanel>()->clipOffset();
    for (auto o = object(); o != view->object(); o = o->parent()) middle -= o->position().xy();
    float round = _itemSize * items.size();
    for (auto o : items) {
        Vec3 at = o->position();
        float& place = across() ? at.x : at.y;
        place -= round * std::round((place - (across() ? middle.x : middle.y)) / round);
        o->setPosition(at);
    }
}

} // namespace engine
