#include "engine/draw/mark_up.hpp"
#include <algorithm>

namespace engine {

static bool same(std::string_view word, std::string_view code) {
    return std::equal(word.begin(), word.end(), code.begin(), code.end(),
                      [](char a, char b) { return (a >= 'A' && a <= 'Z' ? a | 32 : a) == b; });
}

static MarkUp read(std::string_view word) {
    constexpr std::pair<std::string_view, MarkUp::Kind> words[] = {{"-", MarkUp::endColor},
                                                                   {"u", MarkUp::underline},
                                                                   {"/u", MarkUp::endUnderline},
                                                                   {"/url", MarkUp::endLink},
                                                                   {"[", MarkUp::bracket}};
    MarkUp code;
    for (auto& [name, kind] : words)
        if (same(word, name)) code.kind = kind;
    for (auto style : {"b", "i", "s", "c", "sub", "sup"})
        if (same(word.substr(word.starts_with('/')), style)) code.kind = MarkUp::style;
    if (same(word.substr(0, 4), "url=")) code.kind = MarkUp::link, code.target = word.substr(4);
    if (word.size() == 6 || word.size() == 8)
        if (readText("#" + std::string(word), code.value)) code.kind = MarkUp::color;
    return code;
}

MarkUp MarkUp::take(std::string_view& text) {
    if (text.empty() || text[0] != '[') return {};
    auto end = text.find(']');
    if (end == text.npos) return {};
    MarkUp code = read(text.substr(1, end - 1));
    if (code.kind != none) text.remove_prefix(end + 1);
    return code;
}

std::string MarkUp::strip(std::string_view text) {
    std::string out;
    while (!text.empty()) {
        const Kind kind = take(text).kind;
        if (kind == bracket) out += '[';
        if (kind == none) out += text[0], text.remove_prefix(1);
    }
    return out;
}

std::string MarkUp::escape(std::string_view text) {
    std::string out;
    for (char byte : text) byte == '[' ? out += "[[]" : out += byte;
    return out;
}

} // namespace engine
