#pragma once
#include <concepts>
#include <string>
#include <string_view>
#include <vector>

/// Every fixed text that the code shows to the player. The texts stand in content/texts/words.tsv, a name and its text
/// a line: changing one builds a single file anew.
struct WORD_LIST {
#define WORD(name) static const char* const name;
#include "word_names.def"
#undef WORD
};

/// A text with its places filled: `formatText(WORD_LIST::BATTLE_WIN_LOSE, wins, losses)`. "{0}" is the first value as
/// it is, "{0:D3}" and "{0:000}" a number of at least three digits, "{0:#,0}" one in groups of three.
class TextValue {
public:
    TextValue(std::string text) : _text(std::move(text)) {}
    TextValue(std::string_view text) : _text(text) {}
    TextValue(const char* text) : _text(text) {}
    TextValue(std::integral auto number) : _text(std::to_string(number)) {}

    std::string formatted(std::string_view form) const;

private:
    std::string _text;
};
std::string formatText(std::string_view text, const std::vector<TextValue>& values);
template <class... V> std::string formatText(std::string_view text, const V&... values) {
    return formatText(text, std::vector<TextValue>{TextValue(values)...});
}
