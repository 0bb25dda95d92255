/*
 * Registers four operations by name, which all end in setPanel or setObject. These switch their
 * target on or off, and do nothing when it is absent.
 */
#include "pages/helpers/ui_object_enable_setter.hpp"

COMPONENT(UIObjectEnableSetter)

void UIObjectEnableSetter::describe(Describe<UIObjectEnableSetter> d) {
    d.field("_panel", &UIObjectEnableSetter::_panel)
        .field("_object", &UIObjectEnableSetter::_object)
        .operation("SetPanelActive", &UIObjectEnableSetter::SetPanelActive)
        .operation("SetPanelDeActive", &UIObjectEnableSetter::SetPanelDeActive)
        .operation("SetObjectActive", &UIObjectEnableSetter::SetObjectActive)
        .operation("SetObjectDeActive", &UIObjectEnableSetter::SetObjectDeActive);
}

void UIObjectEnableSetter::setPanel(bool on) {
    if (_panel) _panel->setEnabled(on);
}

void UIObjectEnableSetter::setObject(int id, bool on) {
    // With three objects the ids 0 to 2 count. The range is checked before the entry is read, and
    // an empty entry is skipped.
    if (id >= 0 && id < int(_object.size()) && _object[id]) _object[id]->setActive(on);
}
