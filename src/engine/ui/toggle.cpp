#include "engine/ui/toggle.hpp"
#include "engine/ui/touch_area.hpp"
#include "engine/world.hpp"

namespace engine {

COMPONENT(UIToggle)

void UIToggle::describe(Describe<UIToggle> d) {
    d.field("value", &UIToggle::_value).field("group", &UIToggle::_group).field("canBeNone", &UIToggle::_canBeNone);
    d.field("mark", &UIToggle::_mark).field("changed", &UIToggle::changed);
}

void UIToggle::onCreate() {
    object()->getOrAdd<UITouchArea>();
    show();
}

void UIToggle::show() {
    if (_mark) _mark->setEnabled(_value);
}

std::vector<Handle<UIToggle>> UIToggle::others() const {
    std::vector<Handle<UIToggle>> on;
    if (_group)
        for (auto t : object()->world()->root().all<UIToggle>())
            if (t != this && t->_group == _group && t->_value && t->object()->activeInTree()) on.push_back(t);
    return on;
}

void UIToggle::setValue(bool on) {
    if (on)
        for (auto& other : others()) other->setValue(false);
    _value = on;
    show();
}

bool UIToggle::takesClick() const {
    const bool staysOn = _value && _group && !_canBeNone;
    return !staysOn && !_clicks.isSecond(object()->world()->frames.unscaledTime);
}

void UIToggle::onClick() {
    const bool counts = takesClick();
    _clicks.add(frames().unscaledTime);
    if (!counts) return;
    auto changes = others();
    setValue(!_value);
    for (auto& other : changes)
        if (other) other->changed.tell(*other);
    changed.tell(*this);
}

} // namespace engine
