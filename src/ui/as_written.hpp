#pragma once
#include "engine/draw/mark_up.hpp"

/// What a player typed, to stand inside a text that has mark-up: it colours nothing there and links nowhere. A label
/// that shows nothing else has `plain=true` in its page instead.
///
///     co_await question(this, asWritten(user.NAME) + "をブロックしますか？");
inline std::string asWritten(std::string_view typed) { return engine::MarkUp::escape(typed); }
