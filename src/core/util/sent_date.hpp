#pragma once
#include "core/tq_debug.hpp"
#include "engine/io/clock.hpp"
#include <optional>

/// A date of a server's answer. One that can't be read is none, as if it had been left out, and an error in the log.
inline std::optional<engine::Date> sentDate(const std::string& text) {
    const auto date = engine::Date::read(text);
    if (!date && !text.empty()) TQDebug::LogError("no date such as 2027-01-31 10:00:00", text);
    return date;
}
