#pragma once
#include "app/app_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include "services/local_push.hpp"
#include <functional>

/// A row with a text and a switch, for one kind of notifications.
class UICommonObject_ToggleLabel : public AppCustomBehaviour {
public:
    using Option = LocalPush::NOTIFICATION_OPTION_TYPE;
    static void describe(Describe<UICommonObject_ToggleLabel>);

    /// Shows the option as the account has it. The callback hears each time that the player switches it.
    void setState(Option type, std::function<void(Option)> callback);
    /// An empty text leaves the one that stands there.
    void setState(bool isEnable, std::string_view labelText = {});
    /// Its template calls this when the switch was touched.
    void changeState();

    UIToggle* SettingToggle() const { return _settingToggle.get(); }
    Option OptionType() const { return _optionType; }

private:
    Handle<UIToggle> _settingToggle;
    Handle<UILabel> _labelText;
    std::function<void(Option)> _callback;
    Option _optionType{};
};
