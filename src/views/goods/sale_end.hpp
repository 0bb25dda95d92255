#pragma once
#include "core/tq_debug.hpp"
#include "engine/io/clock.hpp"
#include <optional>

/// When a sale ends. None for one without an end, which the server dates to the last year that there is.
inline std::optional<engine::Date> saleEnd(const std::string& endDate) {
    constexpr int never = 9999;
    const auto end = engine::Date::read(endDate);
    if (!end && !endDate.empty()) TQDebug::LogError("a sale's end is no date such as 2027-01-31 10:00:00", endDate);
    return end && end->year != never ? end : std::nullopt;
}
