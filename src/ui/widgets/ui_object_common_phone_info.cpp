#include "ui/widgets/ui_object_common_phone_info.hpp"
#include "core/tq_debug.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "services/battery_info_binding.hpp"
#include <cmath>

COMPONENT(UIObjectCommon_PhoneInfo)

namespace {

constexpr struct {
    float atLeast;
    const char* sprite;
} BATTERY_ICON_SPRITE_NAME[] = {{0.85f, "CommonUI_phone_info_04"},
                                {0.6f, "CommonUI_phone_info_03"},
                                {0.35f, "CommonUI_phone_info_02"},
                                {0.1f, "CommonUI_phone_info_01"}};

const char* iconFor(float level) {
    for (auto& icon : BATTERY_ICON_SPRITE_NAME)
        if (level >= icon.atLeast) return icon.sprite;
    return "CommonUI_phone_info_00";
}

} // namespace

void UIObjectCommon_PhoneInfo::describe(Describe<UIObjectCommon_PhoneInfo> d) {
    using T = UIObjectCommon_PhoneInfo;
    d.field("_batteryIcon", &T::_batteryIcon)
        .field("_chargeIcon", &T::_chargeIcon)
        .field("_labelBatteryInfo", &T::_labelBatteryInfo);
}

void UIObjectCommon_PhoneInfo::onUpdate() {
    counter -= frames().delta;
    if (counter > 0) return;
    counter = UPDATE_SPAN_SEC;
    try {
        showBattery();
    } catch (const std::exception& error) {
        TQDebug::LogError(std::string("UIObjectCommon_PhoneInfo Update() : ") + error.what());
    }
}

void UIObjectCommon_PhoneInfo::showBattery() {
    const float level = BatteryInfoBinding::GetBatteryLevel();
    const bool known = level != -1;
    _labelBatteryInfo->object()->setActive(known);
    _batteryIcon->object()->setActive(known);
    _chargeIcon->object()->setActive(known && BatteryInfoBinding::GetBatteryState() == 1);
    if (!known) return;
    constexpr float hair = 1e-3f; // as a float, 53 % is a little less than that
    _labelBatteryInfo->setText(std::to_string(int(std::floor(level * 100 + hair))) + "%");
    _batteryIcon->setSprite(iconFor(level));
}
