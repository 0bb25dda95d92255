/*
 * Tests a text against a character class by turning the class into ranges and looking up each
 * character in them. `read` works through the class from front to back, with `shorthand` for
 * escapes that stand for several ranges and `takeOne` for single characters.
 */
#include "features/versus/free/character_class.hpp"
#include "engine/utf8.hpp"
#include <algorithm>
#include <charconv>
#include <optional>
#include <vector>

namespace {

struct Range {
    char32_t first, last;
};

/// What an escape such as \d at the beginning stands for; empty when there is none.
std::string_view shorthand(std::string_view rest) {
    // All three cover ASCII only. The last is the space and the range from tab to carriage return,
    // 9 to 13.
    return rest.starts_with("\\d")   ? "0-9"
           : rest.starts_with("\\w") ? "0-9A-Za-z_"
           : rest.starts_with("\\s") ? " \t-\r"
                                     : "";
}

std::optional<char32_t> takeOne(std::string_view& rest) {
    if (const char32_t plain = engine::takeCharacter(rest); plain != '\\') return plain;
    if (rest.empty()) return {};
    const char32_t escaped = engine::takeCharacter(rest);
    const std::size_t digits = escaped == 'u' ? 4 : escaped == 'x' ? 2 : 0;
    // An escaped sign stands for itself, as in `\-`. An ASCII letter or digit without a meaning
    // here makes the class unreadable.
    if (!digits) return escaped < 128 && std::isalnum(int(escaped)) ? std::nullopt : std::optional(escaped);

    unsigned code = 0;
    if (rest.size() < digits ||
        std::from_chars(rest.data(), rest.data() + digits, code, 16).ptr != rest.data() + digits)
        return {};
    rest.remove_prefix(digits);
    return code;
}

bool read(std::string_view rest, std::vector<Range>& ranges) {
    while (!rest.empty()) {
        if (const auto meant = shorthand(rest); !meant.empty()) {
            read(meant, ranges);
            rest.remove_prefix(2);
            continue;
        }
        auto first = takeOne(rest), last = first;
        // A hyphen at the very end makes no range: in `a-` it is read next, as a character of its
        // own.
        if (rest.size() > 1 && rest.front() == '-') {
            rest.remove_prefix(1);
            last = takeOne(rest);
        }
        if (!first || !last || *first > *last) return false;
        ranges.push_back({*first, *last});
    }
    return !ranges.empty();
}

} // namespace

bool consistsOf(std::string_view text, std::string_view characterClass) {
    const bool isNegated = characterClass.starts_with('^');
    std::vector<Range> ranges;
    // An unreadable or empty class admits only the empty text, even with `^` in front.
    if (!read(characterClass.substr(isNegated), ranges)) return text.empty();
    return std::ranges::all_of(engine::toCharacters(text), [&](char32_t one) {
        return isNegated !=
               std::ranges::any_of(ranges, [=](Range range) { return one >= range.first && one <= range.last; });
    });
}
