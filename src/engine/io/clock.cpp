#include "engine/io/clock.hpp"
#include <chrono>
#include <cmath>
#include <ctime>

namespace engine {

template <class C> static double secondsOf(typename C::duration d) { return std::chrono::duration<double>(d).count(); }

static const auto begin = std::chrono::steady_clock::now();

ClockSource clockSource = {
    [] { return secondsOf<std::chrono::system_clock>(std::chrono::system_clock::now().time_since_epoch()); },
    [] { return secondsOf<std::chrono::steady_clock>(std::chrono::steady_clock::now() - begin); },
};

double now() { return clockSource.now(); }
double realTime() { return clockSource.realTime(); }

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

} // namespace engine
