#include "app/string_manager.hpp"
#include "engine/draw/mark_up.hpp"
#include "engine/io/files.hpp"
#include "engine/utf8.hpp"
#include "resources/loading/resource_files.hpp"
#include <algorithm>
#include <span>
#include <sstream>

using Characters = std::u32string;

namespace {

struct Range {
    char32_t first, last;
};

/// What all devices can show: letters, kana, kanji …
constexpr Range allowed[] = {{0x0000, 0x007F},   {0x0390, 0x04F0},  {0x3040, 0x30FF}, {0x31F0, 0x31FF},
                             {0x3400, 0x9FFF},   {0xAC00, 0xD7AF},  {0xF900, 0xFAFF}, {0xFF00, 0xFFEF},
                             {0x1B000, 0x1B0FF}, {0x20000, 0x2FA1F}};

/// … and these symbols.
constexpr Range SYMBOL_UTF8[] = {
    {0x00A7, 0x00A8}, {0x00B0, 0x00B1}, {0x00B4, 0x00B4}, {0x00B6, 0x00B6}, {0x00D7, 0x00D7}, {0x00F7, 0x00F7},
    {0x2010, 0x2010}, {0x2015, 0x2015}, {0x2018, 0x2019}, {0x201C, 0x201D}, {0x2020, 0x2021}, {0x2025, 0x2026},
    {0x2030, 0x2030}, {0x2032, 0x2033}, {0x203B, 0x203B}, {0x2103, 0x2103}, {0x2116, 0x2116}, {0x2121, 0x2121},
    {0x212B, 0x212B}, {0x2160, 0x2169}, {0x2170, 0x2179}, {0x2190, 0x2193}, {0x21D2, 0x21D2}, {0x21D4, 0x21D4},
    {0x2200, 0x2200}, {0x2202, 0x2203}, {0x2207, 0x2208}, {0x220B, 0x220B}, {0x2211, 0x2211}, {0x221A, 0x221A},
    {0x221D, 0x2220}, {0x2225, 0x2225}, {0x2227, 0x222C}, {0x222E, 0x222E}, {0x2234, 0x2235}, {0x223D, 0x223D},
    {0x2252, 0x2252}, {0x2260, 0x2261}, {0x2266, 0x2267}, {0x226A, 0x226B}, {0x2282, 0x2283}, {0x2286, 0x2287},
    {0x22A5, 0x22A5}, {0x22BF, 0x22BF}, {0x2312, 0x2312}, {0x2460, 0x2473}, {0x2500, 0x2503}, {0x250C, 0x250C},
    {0x250F, 0x2510}, {0x2513, 0x2514}, {0x2517, 0x2518}, {0x251B, 0x251D}, {0x2520, 0x2520}, {0x2523, 0x2525},
    {0x2528, 0x2528}, {0x252B, 0x252C}, {0x252F, 0x2530}, {0x2533, 0x2534}, {0x2537, 0x2538}, {0x253B, 0x253C},
    {0x253F, 0x253F}, {0x2542, 0x2542}, {0x254B, 0x254B}, {0x25A0, 0x25A1}, {0x25B2, 0x25B3}, {0x25BC, 0x25BD},
    {0x25C6, 0x25C7}, {0x25CB, 0x25CB}, {0x25CE, 0x25CF}, {0x25EF, 0x25EF}, {0x2605, 0x2606}, {0x2640, 0x2640},
    {0x2642, 0x2642}, {0x266A, 0x266A}, {0x266D, 0x266D}, {0x266F, 0x266F}, {0x3000, 0x3003}, {0x3005, 0x3015},
    {0x301C, 0x301D}, {0x301F, 0x301F}};

/// The mail domains of mobile carriers.
constexpr std::string_view carriers[] = {"docomo.ne.jp",  "ezweb.ne.jp",  "softbank.ne.jp", "vodafone.ne.jp",
                                         "i.softbank.jp", "disney.ne.jp", "willcom.com",    "emnet.ne.jp"};

bool isIn(std::span<const Range> ranges, char32_t c) {
    return std::ranges::any_of(ranges, [c](const Range& r) { return r.first <= c && c <= r.last; });
}

Characters shifted(Characters text, char32_t first, char32_t last, int by) {
    for (auto& c : text)
        if (first <= c && c <= last) c += by;
    return text;
}
Characters toHiragana(Characters text) { return shifted(std::move(text), 0x30A1, 0x30F6, -0x60); }
Characters toKatakana(Characters text) { return shifted(std::move(text), 0x3041, 0x3096, 0x60); }
Characters toLower(Characters text) { return shifted(std::move(text), U'A', U'Z', 0x20); }

/// Puts asterisks into `text` wherever `where`, of the same length, has the word.
void mask(Characters& text, const Characters& where, const Characters& word) {
    for (std::size_t at = 0; (at = where.find(word, at)) != where.npos; at += word.size())
        std::fill_n(text.begin() + at, word.size(), U'*');
}

/// Any run of small letters, bars and full stops between an at sign and a carrier's domain goes with them. As many
/// asterisks stand there as the pattern of that carrier has signs.
void maskMail(Characters& text, std::string_view domain) {
    const Characters ending = engine::toCharacters(domain);
    const auto signs = std::string_view("@[a-z|.]*").size() + domain.size() + std::ranges::count(domain, '.');
    for (std::size_t at = 0; (at = text.find(U'@', at)) != text.npos; ++at) {
        auto run = at + 1;
        while (run < text.size() &&
               ((U'a' <= text[run] && text[run] <= U'z') || text[run] == U'|' || text[run] == U'.'))
            ++run;
        auto found = Characters(text, at + 1, run - at - 1).rfind(ending);
        if (found == Characters::npos) continue;
        text.replace(at, 1 + found + ending.size(), signs, U'*');
        at += signs - 1;
    }
}

bool isBlank(char32_t c) {
    static constexpr Range blanks[] = {{0x0009, 0x000D}, {0x0020, 0x0020}, {0x0085, 0x0085}, {0x00A0, 0x00A0},
                                       {0x1680, 0x1680}, {0x2000, 0x200A}, {0x2028, 0x2029}, {0x202F, 0x202F},
                                       {0x205F, 0x205F}, {0x3000, 0x3000}};
    return isIn(blanks, c);
}

} // namespace

StringManager& StringManager::Instance() {
    static StringManager one;
    return one;
}

StringManager::StringManager() {
    auto path = ResourceFiles::builtIn().find("texts/ng_words");
    if (path.empty()) return;
    std::istringstream lines(engine::files::read(path));
    for (std::string word; std::getline(lines, word);)
        if (!word.empty()) NG_WORD.push_back(word);
}

void StringManager::setNGWord(const std::string& commaSeparated) {
    NG_WORD.clear();
    std::istringstream words(commaSeparated);
    for (std::string word; std::getline(words, word, ',');)
        if (!word.empty()) NG_WORD.push_back(word);
}

std::string StringManager::checkNGWord(const std::string& input) const {
    Characters text = engine::toCharacters(engine::MarkUp::strip(input));
    for (auto& forbidden : NG_WORD) {
        const Characters word = engine::toCharacters(forbidden);
        for (auto& form : {toHiragana(word), toKatakana(word)}) mask(text, Characters(text), form);
        mask(text, toLower(text), word);
    }
    for (auto domain : carriers) maskMail(text, domain);
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool keycap = U'0' <= text[i] && text[i] <= U'9' && i + 1 < text.size() && text[i + 1] == 0x20E3;
        if (keycap || !(isIn(allowed, text[i]) || isIn(SYMBOL_UTF8, text[i]))) text[i] = U' ';
    }
    return engine::toText(text);
}

void StringManager::checkNameString(const std::string& text,
                                    const std::function<void(CHECK_RESULT, const std::string&)>& callback) {
    if (text.empty()) return callback(CHECK_RESULT::NO_INPUT_ERROR, text);
    if (std::ranges::all_of(engine::toCharacters(text), isBlank))
        return callback(CHECK_RESULT::WHITE_SPACE_ERROR, text);
    const auto cleaned = Instance().checkNGWord(text);
    callback(cleaned == text ? CHECK_RESULT::NONE : CHECK_RESULT::CONTAIN_NGWORD_ERROR, cleaned);
}

std::string StringManager::CheckNGWord(const std::string& text, int maxLength) {
    return engine::toText(engine::toCharacters(Instance().checkNGWord(text)).substr(0, std::max(0, maxLength)));
}

std::string StringManager::ReplaceBBCode(const std::string& text) {
    std::string replaced;
    for (char c : text) switch (c) {
        case '<': replaced += "[00FF00]"; break;
        case '(': replaced += "[00FFFF]"; break;
        case '{': replaced += "[FFA060]"; break;
        case '>':
        case ')':
        case '}': replaced += "[-]"; break;
        default: replaced += c;
        }
    return replaced;
}

std::string StringManager::ToHiragana(const std::string& text) {
    return engine::toText(toHiragana(engine::toCharacters(text)));
}
std::string StringManager::ToKatakana(const std::string& text) {
    return engine::toText(toKatakana(engine::toCharacters(text)));
}
