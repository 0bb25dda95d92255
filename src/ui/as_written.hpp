#pragma once
#include "engine/draw/mark_up.hpp"
#include <algorithm>

/// What a player typed, to stand inside a text that has mark-up: it colours nothing there and links nowhere. A label
/// that shows nothing else has `plain=true` in its page instead.
///
///     co_await question(this, asWritten(user.NAME) + "をブロックしますか？");
inline std::string asWritten(std::string_view typed) { return engine::MarkUp::escape(typed); }

/// The same words for a place that has no room for the lines that he made.
inline std::string inOneLine(std::string typed) {
    std::ranges::replace(typed, '\n', ' ');
    return typed;
}
