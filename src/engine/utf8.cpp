#include "engine/utf8.hpp"

namespace engine {

/// The length of the sign that the bytes begin with, or 0 when they begin with none.
static std::size_t signLength(std::string_view s) {
    auto at = [&](std::size_t i) { return i < s.size() ? static_cast<unsigned char>(s[i]) : 0u; };
    auto follows = [&](std::size_t i) { return (at(i) & 0xc0) == 0x80; };
    unsigned first = at(0), second = at(1);
    if (first < 0x80) return 1;
    if (first < 0xc2 || first > 0xf4 || !follows(1)) return 0;
    if (first < 0xe0) return 2;
    // Longer forms than needed, halves of pairs, and what lies beyond the last sign.
    if ((first == 0xe0 && second < 0xa0) || (first == 0xed && second > 0x9f)) return 0;
    if ((first == 0xf0 && second < 0x90) || (first == 0xf4 && second > 0x8f)) return 0;
    if (!follows(2)) return 0;
    if (first < 0xf0) return 3;
    return follows(3) ? 4 : 0;
}

std::string validUtf8(std::string_view bytes) {
    std::string text;
    text.reserve(bytes.size());
    while (!bytes.empty()) {
        std::size_t n = signLength(bytes);
        text += n ? bytes.substr(0, n) : "\xef\xbf\xbd";
        bytes.remove_prefix(n ? n : 1);
    }
    return text;
}

} // namespace engine
