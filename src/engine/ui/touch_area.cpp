#include "engine/ui/touch_area.hpp"

namespace engine {

COMPONENT(UITouchArea)

void UITouchArea::describe(Describe<UITouchArea> d) {
    d.field("size", &UITouchArea::_size).field("offset", &UITouchArea::_offset);
}

Rect UITouchArea::box() const {
    if (_size.x > 0) return {_offset.x - _size.x / 2, _offset.y - _size.y / 2, _size.x, _size.y};
    auto widget = get<UIWidget>();
    return widget ? widget->box() : Rect{};
}

int UITouchArea::depth() const {
    auto widget = object()->below<UIWidget>();
    return widget ? widget->depth() : 0;
}

} // namespace engine
