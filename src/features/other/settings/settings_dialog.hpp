#pragma once
#include "app/account_manager.hpp"
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// A dialog whose sliders and switches write the account's settings as they are moved. "btOk" keeps what stands then;
/// "btNo" writes back what they held when it opened.
class SettingsDialog : public UIAnimatorPageAppBase {
protected:
    /// The slider runs from 0 to `most`.
    template <class T> void bind(UISlider& slider, AccountSetting<T>& setting, T most) {
        remember(setting);
        bindSlider(slider, int(setting.value()), int(most), [&setting](int value) { setting = T(value); });
    }
    void bind(UIToggle&, AccountSetting<bool>&);

    /// For what takes effect only with "btOk".
    virtual void apply() {}

    void UIButtonClicked(UIButton&) override;

private:
    template <class T> void remember(AccountSetting<T>& setting) {
        _undo.push_back([&setting, before = setting.value()] { setting = before; });
    }
    void bindSlider(UISlider&, int value, int most, std::function<void(int)> write);

    std::vector<std::function<void()>> _undo;
};

/// The sound of a switch that has just been turned on or off.
void playSwitchSound(bool on);
