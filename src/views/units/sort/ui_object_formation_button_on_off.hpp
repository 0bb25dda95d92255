#pragma once
#include "ui/widgets/ui_common_object_on_off_button.hpp"

/// A button that stays down: a filter, a deck's number. In a page: `NAME 14,210,88,72 toggle "text"`, or with `icon=`.
class UIObjectFormation_ButtonOnOff : public UICommonObject_OnOffButton {
public:
    static void describe(Describe<UIObjectFormation_ButtonOnOff> d) { d.base<UICommonObject_OnOffButton>(); }

    /// Turns it over, with the sound of that.
    void Press();
};
