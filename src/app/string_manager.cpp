#include "app/string_manager.hpp"
#include "core/util/signs.hpp"
#include "engine/draw/mark_up.hpp"
#include "engine/io/files.hpp"
#include "engine/utf8.hpp"
#include "resources/loading/resource_files.hpp"
#include <algorithm>
#include <sstream>

using Characters = std::u32string;

namespace {

/// The mail domains of mobile carriers.
constexpr std::string_view carriers[] = {"docomo.ne.jp",  "ezweb.ne.jp",  "softbank.ne.jp", "vodafone.ne.jp",
                                         "i.softbank.jp", "disney.ne.jp", "willcom.com",    "emnet.ne.jp"};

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
    Characters text = masked(engine::toCharacters(engine::MarkUp::strip(input)), NG_WORD);
    for (auto domain : carriers) maskMail(text, domain);
    for (std::size_t i = 0; i < text.size(); ++i) {
        const bool keycap = U'0' <= text[i] && text[i] <= U'9' && i + 1 < text.size() && text[i + 1] == 0x20E3;
        if (keycap || !isShownEverywhere(text[i])) text[i] = U' ';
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

StringManager::CHECK_RESULT StringManager::check(const std::string& text) {
    CHECK_RESULT result{};
    checkNameString(text, [&](CHECK_RESULT found, const std::string&) { result = found; });
    return result;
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
