#include "engine/ui/slider.hpp"
#include "engine/ui/pointer.hpp"
#include "engine/ui/touch_area.hpp"
#include <cmath>

namespace engine {

COMPONENT(UISlider)

void UISlider::describe(Describe<UISlider> d) {
    d.base<UIProgressBar>().field("steps", &UISlider::_steps).field("changed", &UISlider::changed);
}

void UISlider::onCreate() {
    object()->getOrAdd<UITouchArea>();
    UIProgressBar::onCreate();
}

void UISlider::onPress(bool down) {
    if (down) onDrag({});
}
void UISlider::onDrag(Vec2) {
    const auto& finger = Pointer::of(*this);
    if (!finger.tapsOn(finger.position())) choose(valueAt(finger.position()));
}

void UISlider::choose(float value) {
    if (_steps > 1) value = std::round(value * (_steps - 1)) / (_steps - 1);
    if (value == this->value()) return;
    setValue(value);
    changed.tell(*this);
}

} // namespace engine
