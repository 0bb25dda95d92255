/*
 * Spreads one announcement over `pushCount` notifications on the device, each under its own
 * numbered label, and takes them back by the same labels.
 */
#include "services/notification_info.hpp"
#include "engine/io/clock.hpp"

using Info = LocalPush::NotificationInfo;

/// The server doubles each backslash.
static std::string unescaped(std::string text) {
    // The search goes on behind the backslash that stays, so four in a row become two, not one.
    for (auto at = text.find("\\\\"); at != text.npos; at = text.find("\\\\", at + 1)) text.erase(at, 1);
    return text;
}

void Info::appointomentNotification(engine::Notifications& device, double first) const {
    if (!isEnable || first <= engine::now()) return;
    // A first time T with a shift of 60 and a count of 3 gives T, T + 60 and T + 120.
    for (int n = 1; n <= pushCount; ++n)
        device.schedule(getPushLabel(n), unescaped(comment), first + (n - 1) * shiftSeconds);
}

void Info::appointomentNotificationShiftTime(engine::Notifications& device) const {
    const double span = ((daySpan * 24 + hoursSpan) * 60 + minutesSpan) * 60 + secondsSpan;
    appointomentNotification(device, engine::now() + span);
}

void Info::cancelAppointoment(engine::Notifications& device) const {
    for (int n = 1; n <= pushCount; ++n) device.cancel(getPushLabel(n));
}

std::string Info::getPushLabel(int count) const { return std::string(name) + "_" + std::to_string(count); }
