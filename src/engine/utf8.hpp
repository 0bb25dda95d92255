#pragma once
#include <string>
#include <string_view>

namespace engine {

/// Takes the first character off a text, which mustn't be empty. A byte that fits none counts as U+FFFD.
char32_t takeCharacter(std::string_view& utf8);

/// The text with U+FFFD in place of each byte that fits none.
std::string validUtf8(std::string_view bytes);

/// Adds a character at a text's end.
void append(std::string& utf8, char32_t);

/// A text as single characters, for whoever counts or cuts them, and back.
std::u32string toCharacters(std::string_view utf8);
std::string toText(std::u32string_view);

} // namespace engine
