#pragma once
#include <charconv>
#include <optional>
#include <string_view>

/// The number that a text is, from its first sign to its last. None for "", "12a" and what no int holds.
inline std::optional<int> wholeNumber(std::string_view text) {
    int value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return value;
}
