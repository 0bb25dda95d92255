#pragma once

namespace engine {

/// Seconds since 1970 in UTC, as the device believes. Game time is in `Frames`; this is for dates.
double now();

/// Real seconds since the program began. Never goes back, whatever the player does to the device's date.
double realTime();

/// Where both come from: the system, unless a test or a replay hands in its own.
struct ClockSource {
    double (*now)();
    double (*realTime)();
};
extern ClockSource clockSource;

/// A moment as a calendar shows it.
struct Date {
    int year = 1970, month = 1, day = 1;
    int hour = 0, minute = 0, second = 0;
    int weekday = 4; ///< 0 is Sunday

    /// Seconds since 1970, of a date in UTC and of one in the device's own zone. A month 13 is the next January.
    double utcTime() const;
    double localTime() const;
};
Date utcDate(double time = now());
Date localDate(double time = now());

} // namespace engine
