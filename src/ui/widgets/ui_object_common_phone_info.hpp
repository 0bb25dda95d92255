#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

/// The device's battery: how full it is, and whether it is charged. Nothing on a device that doesn't tell.
class UIObjectCommon_PhoneInfo : public TQCustomBehaviour {
public:
    static constexpr double UPDATE_SPAN_SEC = 1;
    static void describe(Describe<UIObjectCommon_PhoneInfo>);

    void onUpdate() override;

private:
    void showBattery();

    Handle<UISprite> _batteryIcon, _chargeIcon;
    Handle<UILabel> _labelBatteryInfo;
    double counter = 0; ///< seconds until the next reading
};
