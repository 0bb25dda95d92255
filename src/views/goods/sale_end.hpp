#pragma once
#include "core/util/sent_date.hpp"
#include <optional>

/// When a sale ends. None for one without an end, which the server dates to the last year that there is.
inline std::optional<engine::Date> saleEnd(const std::string& endDate) {
    constexpr int never = 9999;
    const auto end = sentDate(endDate);
    return end && end->year != never ? end : std::nullopt;
}
