#pragma once
#include "engine/io/battery.hpp"

/// The device's battery, for the status view.
struct BatteryInfoBinding {
    /// 0 to 1, or -1 when the device doesn't tell.
    static float GetBatteryLevel() { return engine::battery().level; }
    /// 1 while it is charged, else 0; -1 when the device doesn't tell.
    static int GetBatteryState() {
        const engine::Battery battery = engine::battery();
        return battery.level < 0 ? -1 : battery.charging;
    }
};
