#include "engine/utf8.hpp"

namespace engine {

char32_t takeCharacter(std::string_view& s) {
    unsigned char first = s[0];
    unsigned length = first < 0x80                    ? 1
                      : first >= 0xc2 && first < 0xe0 ? 2
                      : (first & 0xf0) == 0xe0        ? 3
                      : first < 0xf5                  ? 4
                                                      : 0;
    constexpr char32_t least[] = {0, 0, 0x80, 0x800, 0x10000}; // shorter forms of the same character are refused
    char32_t c = length == 1 ? first : first & (0x7f >> length);
    bool good = length && (first < 0x80 || first >= 0xc2) && length <= s.size();
    for (unsigned i = 1; good && i < length; ++i) good = (s[i] & 0xc0) == 0x80, c = c << 6 | (s[i] & 0x3f);
    if (!good || c < least[length] || c > 0x10ffff || (c >= 0xd800 && c < 0xe000)) return s.remove_prefix(1), 0xfffd;
    return s.remove_prefix(length), c;
}

void append(std::string& s, char32_t c) {
    if (c < 0x80) {
        s += char(c);
        return;
    }
    int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
    s += char((0xff80 >> more) | c >> (6 * more));
    while (more--) s += char(0x80 | (c >> (6 * more) & 0x3f));
}

std::string validUtf8(std::string_view bytes) {
    std::string text;
    text.reserve(bytes.size());
    while (!bytes.empty()) append(text, takeCharacter(bytes));
    return text;
}

std::u32string toCharacters(std::string_view utf8) {
    std::u32string characters;
    while (!utf8.empty()) characters += takeCharacter(utf8);
    return characters;
}

std::string toText(std::u32string_view characters) {
    std::string text;
    for (char32_t c : characters) append(text, c);
    return text;
}

} // namespace engine
