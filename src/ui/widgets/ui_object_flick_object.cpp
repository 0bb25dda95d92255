#include "ui/widgets/ui_object_flick_object.hpp"
#include "engine/ui/pointer.hpp"
#include "engine/ui/touch_area.hpp"
#include <cmath>

COMPONENT(UIObject_FlickObject)

void UIObject_FlickObject::describe(Describe<UIObject_FlickObject> d) {
    using T = UIObject_FlickObject;
    d.field("_flickDist", &T::_flickDist)
        .field("_flickTimeSpan", &T::_flickTimeSpan)
        .field("_isMoveDistCheck", &T::_isMoveDistCheck)
        .field("_moveDistCheckRange", &T::_moveDistCheckRange);
}

void UIObject_FlickObject::onCreate() { object()->getOrAdd<engine::UITouchArea>(); }

void UIObject_FlickObject::onDragStart() { _startTime = frames().time, _moveVector = {}; }

void UIObject_FlickObject::onDrag(Vec2 step) {
    _startTime = frames().time;
    _moveVector = {_moveVector.x + step.x, _moveVector.y + step.y};
}

void UIObject_FlickObject::onDragEnd() {
    if (!engine::Pointer::of(*this).lifted()) return;
    const float length = std::hypot(_moveVector.x, _moveVector.y);
    const bool quick = frames().time - _startTime < _flickTimeSpan && length > _flickDist;
    const bool far = _isMoveDistCheck && length > _moveDistCheckRange;
    if (auto callback = _callbackFunc; callback && (quick || far)) callback(_moveVector.x < 0);
}
