#pragma once
#include <string_view>

/// Has the text only characters of this class? It is written as between the brackets of a regular expression: "a-z0-9",
/// with `^` in front for all others, and the escapes \d \w \s \uXXXX \xXX. One that can't be read has no characters.
bool consistsOf(std::string_view text, std::string_view characterClass);
