#pragma once
#include "services/local_push.hpp"

/// How one kind is announced: with what words, how often, and under which labels on the device.
struct LocalPush::NotificationInfo {
    NOTIFICATION_TYPE notificationType;
    std::string_view name; ///< of the kind: its labels begin so
    bool isEnable = true;
    std::string comment = {};
    int pushCount = 1;       ///< so many times,
    double shiftSeconds = 0; ///< so far apart
    double daySpan = 0, hoursSpan = 0, minutesSpan = 0, secondsSpan = 0;

    /// Places them from this time on (seconds since 1970), each in place of the one with its label. A time that isn't
    /// still to come places nothing.
    void appointomentNotification(engine::Notifications& device, double first) const;
    /// The same, from now and the four spans.
    void appointomentNotificationShiftTime(engine::Notifications& device) const;
    void cancelAppointoment(engine::Notifications& device) const;

    /// `count` begins with 1.
    std::string getPushLabel(int count) const;
};
