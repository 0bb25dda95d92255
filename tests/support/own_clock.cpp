#include "engine/io/clock.hpp"
#include <cstdlib>
#include <string>

// Whatever links this begins at noon of a Monday, whenever and wherever it runs, and so do its towns: a day, a week, a
// month and a season end at 10:00, and a test that comes into that meets others than it has counted on.
// TESTED_AT="2028-02-29 09:59" tries another time.

namespace {

const bool isNoon = [] {
    static const auto system = engine::clockSource.now;
    const char* named = std::getenv("TESTED_AT");
    static const double ahead = engine::Date::read(named ? named : "2027-01-11 12:00").value().localTime() - system();
    engine::clockSource.now = [] { return system() + ahead; };
    return !setenv("TOWN_AHEAD", std::to_string(ahead).c_str(), true);
}();

} // namespace
