#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

class Frames;

/// Seconds since 1970 in UTC, as the device believes. Game time is in `Frames`; this is for dates.
double now();

/// Real seconds since the program began. Never goes back, whatever the player does to the device's date, and goes on
/// while the device sleeps.
double realTime();
/// The same by the game's frames: what a countdown goes by that others share. In a test it goes as fast as they do.
double realTime(const Frames&);

/// Real seconds that the game's time has left out: a long frame counts only in part, as after a phone has shown
/// something else.
inline double missedTime = 0;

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

    /// "2026-12-26 13:05:09", also with "/", without the seconds or without the time. None for what isn't such a date.
    static std::optional<Date> read(std::string_view text);
    /// The pattern with its letters filled in, each with at least as many digits as it is long: y M d H m s, as in
    /// "yyyy/MM/dd HH:mm" or "M月d日".
    std::string text(std::string_view pattern) const;
};
Date utcDate(double time = now());
Date localDate(double time = now());

} // namespace engine
