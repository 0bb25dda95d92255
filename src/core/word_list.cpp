#include "core/word_list.hpp"
#include <algorithm>
#include <charconv>

#define WORD(name, text) const char* const WORD_LIST::name = text;
#include "word_texts.def"
#undef WORD

std::string TextValue::formatted(std::string_view form) const {
    std::string digits = _text;
    const bool minus = digits.starts_with('-');
    if (minus) digits.erase(0, 1);
    if (form == "#,0")
        for (int at = int(digits.size()) - 3; at > 0; at -= 3) digits.insert(at, 1, ',');
    else if (!form.empty()) {
        std::size_t least = form.size(); // "000"
        if (form[0] == 'D') std::from_chars(form.data() + 1, form.data() + form.size(), least);
        if (digits.size() < least) digits.insert(0, least - digits.size(), '0');
    }
    return (minus ? "-" : "") + digits;
}

std::string formatText(std::string_view text, const std::vector<TextValue>& values) {
    std::string all;
    while (true) {
        const auto open = text.find('{'), close = text.find('}', open);
        if (close == text.npos) return all += text;
        all += text.substr(0, open);
        auto place = text.substr(open + 1, close - open - 1);
        const auto colon = std::min(place.find(':'), place.size());
        std::size_t index = values.size();
        std::from_chars(place.data(), place.data() + colon, index);
        all += index < values.size() ? values[index].formatted(place.substr(std::min(colon + 1, place.size())))
                                     : std::string(text.substr(open, close + 1 - open)); // nobody gave it
        text.remove_prefix(close + 1);
    }
}
