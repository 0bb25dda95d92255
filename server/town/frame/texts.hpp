#pragma once
#include <fmt/format.h>
#include <string>
#include <string_view>
#include <vector>

namespace town {

/// The pieces between the separators, without the blanks round them; empty ones are left out.
std::vector<std::string> split(std::string_view text, char separator = ' ');
/// Without blanks and line breaks at both ends, wide ones too.
std::string trimmed(std::string_view text);
/// In characters.
int lengthOf(std::string_view text);
std::string cutTo(std::string_view text, int characters);
/// Is a word of content/texts/ng_words.txt in it, in whichever case or kana?
bool hasForbiddenWord(std::string_view text);
std::string replaced(std::string text, std::string_view what, std::string_view by);

/// A text of the tables with its {0}, {1} … filled in.
template <class... V> std::string filled(std::string_view text, const V&... values) {
    return fmt::format(fmt::runtime(text), values...);
}

} // namespace town
