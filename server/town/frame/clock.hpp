#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// The town's clock and calendar. Days, weeks, months and seasons all turn at 10:00, local time.
namespace town {

/// Seconds since 1970, or a span of seconds.
using Time = std::int64_t;
inline constexpr Time aMinute = 60, anHour = 60 * aMinute, aDay = 24 * anHour;

/// It stands still during a call. While a deed is done, it is the time at which that fell due.
Time now();
/// When the town was first started.
Time founded();

/// Days are numbered without a gap, so that they can be subtracted and stored.
int dayOf(Time = now());
Time startOfDay(int day);
inline Time endOfDay() { return startOfDay(dayOf() + 1); }

/// Likewise weeks, which begin on Monday.
int weekOf(Time = now());
Time startOfWeek(int week);
inline Time endOfWeek() { return startOfWeek(weekOf() + 1); }
/// 1 to 4, round and round; 1 in the town's first week.
int weekOfFour(Time = now());

/// Twelve times the year, and the month from 0.
int monthOf(Time = now());

/// A season has 14 days. The town's first day is day 1 of season 8.
inline constexpr int seasonDays = 14;
int seasonOf(Time = now());
int dayOfSeason(Time = now()); ///< from 1
/// When that day of that season begins; day 15 is its end.
Time startOfSeason(int season, int day = 1);

/// In local time, with the letters of `engine::Date::text`.
std::string dateText(Time, std::string_view pattern = "yyyy-MM-dd HH:mm:ss");

/// The date of what has no end.
inline constexpr const char* never = "9999-12-31 23:59:59";

/// For the frame: what `now` tells from here on.
void setNow(Time);

} // namespace town
