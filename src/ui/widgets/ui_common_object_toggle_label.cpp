#include "ui/widgets/ui_common_object_toggle_label.hpp"
#include "app/account_manager.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/toggle.hpp"

COMPONENT(UICommonObject_ToggleLabel)

void UICommonObject_ToggleLabel::describe(Describe<UICommonObject_ToggleLabel> d) {
    using T = UICommonObject_ToggleLabel;
    d.base<AppCustomBehaviour>()
        .field("_settingToggle", &T::_settingToggle)
        .field("_labelText", &T::_labelText)
        .operation("changeState", &T::changeState);
}

void UICommonObject_ToggleLabel::setState(Option type, std::function<void(Option)> callback) {
    setState(false); // as one that the player isn't offered
    for (auto& option : LocalPush::NOTIFICATION_OPTION_TYPES())
        if (option.type == type)
            setState(AccountManager::Instance().getNotificationOptionValue(option.type), option.text);
    _optionType = type;
    _callback = std::move(callback);
}

void UICommonObject_ToggleLabel::setState(bool isEnable, std::string_view labelText) {
    _settingToggle->setValue(isEnable);
    if (!labelText.empty()) _labelText->setText(std::string(labelText));
}

void UICommonObject_ToggleLabel::changeState() {
    if (auto callback = _callback) callback(_optionType); // a copy: it may set another
}
