#include "features/other/settings/settings_dialog.hpp"
#include "app/app_sound.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/slider.hpp"
#include "engine/ui/toggle.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include <cmath>

void playSwitchSound(bool on) { AppSound::PlaySE(on ? AppSound::SEID::SELECT : AppSound::SEID::BUTTON_NO); }

void SettingsDialog::bindSlider(UISlider& slider, int value, int most, std::function<void(int)> write) {
    slider.setValue(float(value) / most);
    slider.changed.subscribe(this, [&slider, most, write] {
        write(int(std::lround(slider.value() * most)));
        TQAudioManager::Play("RES_ID_SE_UI_TEXTCURSOR");
    });
}

void SettingsDialog::bind(UIToggle& toggle, AccountSetting<bool>& setting) {
    remember(setting);
    toggle.setValue(setting);
    toggle.changed.subscribe(this, [&toggle, &setting] {
        setting = toggle.value();
        playSwitchSound(toggle.value());
    });
}

void SettingsDialog::UIButtonClicked(UIButton& button) {
    if (button.name() == "btOk") apply();
    if (button.name() == "btNo")
        for (auto& undo : _undo) undo();
    Close();
}
