#include "engine/ui/widget.hpp"
#include <cmath>

namespace engine {

COMPONENT(UIWidget)

void UIWidget::describe(Describe<UIWidget> d) {
    d.field("size", &UIWidget::_size).field("pivot", &UIWidget::_pivot).field("color", &UIWidget::_color);
    d.field("depth", &UIWidget::_depth);
}

Vec2 UIWidget::size() const {
    if (_size.x > 0 && _size.y > 0) return _size;
    Vec2 own = ownSize();
    return {_size.x > 0 ? _size.x : own.x, _size.y > 0 ? _size.y : own.y};
}

void UIWidget::makePixelPerfect() {
    setSize({});
    Vec2 own = ownSize();
    setSize({std::round(own.x), std::round(own.y)});
}

Rect UIWidget::box() const {
    Vec2 s = size();
    return {-s.x * _pivot.x, -s.y * _pivot.y, s.x, s.y};
}

} // namespace engine
