/*
 * Paints a label from a table of colours, chosen by its kind and by whether the button on the
 * parent object is enabled. onStart paints in any case; from then on onUpdate asks the button each
 * time and paints only when the answer differs from IsActive.
 */
#include "pages/helpers/ui_label_color_setter.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"

COMPONENT(UILabelColorSetter)

namespace {
using List = COLOR_CODE_LIST;

// The table below holds two of these for each COLOR, in the order of the enum, because paint()
// takes the enum's value as the index. A new kind needs its row at the same place.
struct Look {
    engine::Color center, outline;
};
/// Of each kind, when its button is enabled and when it isn't.
constexpr Look looks[][2] = {
    {{List::LABEL_CENTER_ON, List::BLUE_BUTTON_LABEL_OUT_LINE_ON},
     {List::LABEL_CENTER_OFF, List::BLUE_BUTTON_LABEL_OUT_LINE_OFF}},
    {{List::LABEL_CENTER_ON, List::PINK_BUTTON_LABEL_OUT_LINE_ON},
     {List::LABEL_CENTER_OFF, List::PINK_BUTTON_LABEL_OUT_LINE_OFF}},
    {{List::LABEL_CENTER_ON, List::ORANGE_BUTTON_LABEL_OUT_LINE_ON},
     {List::LABEL_CENTER_OFF, List::ORANGE_BUTTON_LABEL_OUT_LINE_OFF}},
    {{List::LABEL_CENTER_OFF, List::ORANGE_BUTTON_LABEL_OUT_LINE_OFF},
     {List::LABEL_CENTER_ON, List::ORANGE_BUTTON_LABEL_OUT_LINE_ON}},
    {{List::LABEL_CENTER_ON, List::ORANGE_BUTTON_LABEL_OUT_LINE_OFF},
     {List::LABEL_CENTER_ON, List::ORANGE_BUTTON_LABEL_OUT_LINE_ON}},
    {{List::LABEL_CENTER_OFF, List::GREY_BUTTON_LABEL_OUT_LINE_OFF},
     {List::LABEL_CENTER_OFF, List::GREY_BUTTON_LABEL_OUT_LINE_ON}},
};
} // namespace

void UILabelColorSetter::describe(Describe<UILabelColorSetter> d) {
    d.field("_outLineColor", &UILabelColorSetter::_outLineColor);
}

bool UILabelColorSetter::isButtonEnabled() const {
    auto* above = object()->parent();
    auto* button = above ? above->get<engine::UIButton>() : nullptr;
    // Without a button the last state stands, so onUpdate sees no change. At the start that is
    // false, which gives the disabled look.
    return button ? button->enabled() : IsActive;
}

void UILabelColorSetter::onStart() {
    IsActive = isButtonEnabled();
    paint();
}

void UILabelColorSetter::onUpdate() {
    const bool isEnabled = isButtonEnabled();
    // The exchange stores the new state while handing back the old one, so each change is painted
    // once.
    if (std::exchange(IsActive, isEnabled) != isEnabled) paint();
}

void UILabelColorSetter::paint() const {
    auto* label = get<engine::UILabel>();
    const auto kind = std::size_t(_outLineColor);
    // A kind outside the table leaves the label as it is. A negative one becomes a huge number in
    // the cast and fails the same test.
    if (!label || kind >= std::size(looks)) return;
    // ORANGE is 2, so its disabled look is looks[2][1]: a centre of 130, 130, 130 and an outline
    // of 75, 30, 0.
    const Look& look = looks[kind][IsActive ? 0 : 1];
    label->setColor(look.center);
    label->setOutline(look.outline);
}
