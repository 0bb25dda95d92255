#include "town/frame/clock.hpp"
#include "engine/io/clock.hpp"
#include "town/frame/notes.hpp"

namespace town {

namespace {

constexpr int turningHour = 10, firstSeason = 8;
constexpr int daysToMonday = 4; // day 0 was a Thursday

Time present;

int floorDivided(int number, int by) { return number / by - (number % by < 0); }

} // namespace

Time now() { return present; }
void setNow(Time time) { present = time; }
Time founded() { return note<Time>(theTown, "founded"); }

// By the calendar, not by dividing: a day is an hour longer or shorter where the clocks are changed.
int dayOf(Time time) {
    const auto date = engine::localDate(double(time));
    return int(Time(date.utcTime()) / aDay) - (date.hour < turningHour);
}

Time startOfDay(int day) { return Time(engine::utcDate(double(day * aDay + turningHour * anHour)).localTime()); }

int weekOf(Time time) { return floorDivided(dayOf(time) - daysToMonday, 7); }
Time startOfWeek(int week) { return startOfDay(7 * week + daysToMonday); }
int weekOfFour(Time time) { return ((weekOf(time) - weekOf(founded())) % 4 + 4) % 4 + 1; }

int monthOf(Time time) {
    const auto date = engine::utcDate(double(dayOf(time) * aDay));
    return 12 * date.year + date.month - 1;
}

int seasonOf(Time time) { return firstSeason + floorDivided(dayOf(time) - dayOf(founded()), seasonDays); }
int dayOfSeason(Time time) { return dayOf(time) - dayOf(startOfSeason(seasonOf(time))) + 1; }

Time startOfSeason(int season, int day) {
    return startOfDay(dayOf(founded()) + seasonDays * (season - firstSeason) + day - 1);
}

std::string dateText(Time time, std::string_view pattern) { return engine::localDate(double(time)).text(pattern); }

} // namespace town
