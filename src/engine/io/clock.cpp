#include "engine/io/clock.hpp"
#include "engine/frames.hpp"
#include <algorithm>
#include <charconv>
#include <chrono>
#include <cmath>
#include <ctime>
#include <fmt/format.h>

namespace engine {

template <class C> static double secondsOf(typename C::duration d) { return std::chrono::duration<double>(d).count(); }

/// Linux has another clock for it, which doesn't stop while the machine sleeps.
static double sinceStart() {
#ifdef CLOCK_BOOTTIME
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return double(time.tv_sec) + 1e-9 * double(time.tv_nsec);
#else
    return secondsOf<std::chrono::steady_clock>(std::chrono::steady_clock::now().time_since_epoch());
#endif
}
static const double begin = sinceStart();

ClockSource clockSource = {
    [] { return secondsOf<std::chrono::system_clock>(std::chrono::system_clock::now().time_since_epoch()); },
    [] { return sinceStart() - begin; },
};

double now() { return clockSource.now(); }
double realTime() { return clockSource.realTime(); }
double realTime(const Frames& frames) { return frames.unscaledTime + missedTime; }

static Date dateOf(const std::tm& t) {
    return {t.tm_year + 1900, t.tm_mon + 1, t.tm_mday, t.tm_hour, t.tm_min, t.tm_sec, t.tm_wday};
}
static std::tm partsOf(const Date& d) {
    std::tm t{};
    t.tm_year = d.year - 1900, t.tm_mon = d.month - 1, t.tm_mday = d.day;
    t.tm_hour = d.hour, t.tm_min = d.minute, t.tm_sec = d.second;
    t.tm_isdst = -1;
    return t;
}

Date utcDate(double time) {
    auto whole = std::time_t(std::floor(time));
    std::tm t{};
    gmtime_r(&whole, &t);
    return dateOf(t);
}
Date localDate(double time) {
    auto whole = std::time_t(std::floor(time));
    std::tm t{};
    localtime_r(&whole, &t);
    return dateOf(t);
}

double Date::utcTime() const {
    std::tm t = partsOf(*this);
    return double(timegm(&t));
}
double Date::localTime() const {
    std::tm t = partsOf(*this);
    return double(mktime(&t));
}

static constexpr int Date::* parts[] = {&Date::year, &Date::month,  &Date::day,
                                        &Date::hour, &Date::minute, &Date::second};

std::optional<Date> Date::read(std::string_view text) {
    constexpr std::string_view follows[] = {"-/", "-/", " T", ":", ":", ""};
    Date date;
    for (int i = 0;; ++i) {
        auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), date.*parts[i]);
        if (fault != std::errc() || date.*parts[i] < 0 || date.*parts[i] > 9999) return {};
        text.remove_prefix(end - text.data());
        if (text.empty() && i >= 2 && i != 3) break;
        if (text.empty() || follows[i].find(text[0]) == text.npos) return {};
        text.remove_prefix(1);
    }
    // The calendar makes another date of one that it hasn't, and knows the weekday.
    const Date real = utcDate(date.utcTime());
    if (std::ranges::any_of(parts, [&](auto part) { return real.*part != date.*part; })) return {};
    return real;
}

std::string Date::text(std::string_view pattern) const {
    std::string filled;
    while (!pattern.empty()) {
        const auto run = pattern.substr(0, pattern.find_first_not_of(pattern[0]));
        const auto part = std::string_view("yMdHms").find(run[0]);
        filled += part == run.npos ? std::string(run) : fmt::format("{:0{}}", this->*parts[part], run.size());
        pattern.remove_prefix(run.size());
    }
    return filled;
}

} // namespace engine
