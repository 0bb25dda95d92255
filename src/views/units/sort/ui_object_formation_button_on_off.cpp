/*
 * Flips the button, choosing the sound first, from the state it is leaving.
 */
#include "views/units/sort/ui_object_formation_button_on_off.hpp"
#include "app/app_sound.hpp"

COMPONENT(UIObjectFormation_ButtonOnOff)

void UIObjectFormation_ButtonOnOff::Press() {
    AppSound::PlaySE(isOn() ? AppSound::SEID::BUTTON_NO : AppSound::SEID::SELECT);
    SetBool(!isOn());
}
