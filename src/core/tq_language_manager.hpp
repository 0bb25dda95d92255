// Nothing uses it yet.
#pragma once
#include <optional>
#include <string>
#include <string_view>

/// Where translations would be looked up. The game speaks one language, that of `WORD_LIST`: no key has one.
struct TQLanguageManager {
    static std::optional<std::string> GetText(std::string_view /*keyText*/) { return {}; }
};
