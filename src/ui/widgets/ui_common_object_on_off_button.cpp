#include "ui/widgets/ui_common_object_on_off_button.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"

COMPONENT(UICommonObject_OnOffButton)

void UICommonObject_OnOffButton::describe(Describe<UICommonObject_OnOffButton> d) {
    using T = UICommonObject_OnOffButton;
    d.field("_spriteOn", &T::_spriteOn)
        .field("_spriteOff", &T::_spriteOff)
        .field("_labelOn", &T::_labelOn)
        .field("_labelOff", &T::_labelOff)
        .field("_isOn", &T::_isOn);
}

void UICommonObject_OnOffButton::SetBool(bool on) {
    _isOn = on;
    auto show = [](UIWidget* part, bool shown) {
        if (part) part->object()->setActive(shown);
    };
    show(_spriteOn.get(), on);
    show(_labelOn.get(), on);
    show(_spriteOff.get(), !on);
    show(_labelOff.get(), !on);
    UISprite* face = (on ? _spriteOn : _spriteOff).get();
    if (auto button = get<UIButton>(); button && face) button->setTarget(face);
}
