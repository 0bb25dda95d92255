#pragma once
#include "core/util/whole_number.hpp"
#include "town/frame/clock.hpp"
#include "town/frame/tables.hpp"
#include <optional>

namespace town {

/// The days of each season on which a map or an event is open.
struct Days {
    int first, last;

    /// Of a row's column `days`: "1-12". None for one that is always open.
    static std::optional<Days> of(const Row& row) {
        const auto ends = row.words("days", '-');
        if (ends.empty()) return {};
        return Days{wholeNumber(ends.front()).value(), wholeNumber(ends.back()).value()};
    }

    bool areAll() const { return first == 1 && last == seasonDays; }
    bool contain(Time time = now()) const { return dayOfSeason(time) >= first && dayOfSeason(time) <= last; }

    // This season's, unless those are over.
    Time start() const { return startOfSeason(season(), first); }
    Time end() const { return startOfSeason(season(), last + 1); }

private:
    int season() const { return seasonOf() + (dayOfSeason() > last); }
};

} // namespace town
