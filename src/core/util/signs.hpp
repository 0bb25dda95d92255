#pragma once
#include <string>
#include <vector>

/// Is it one of the letters, kana, kanji and symbols that all devices can show? Players may type no others.
bool isShownEverywhere(char32_t);
/// A space of any width, a tab or a line break.
bool isBlank(char32_t);

/// With the signs from `first` to `last` moved by so many places.
std::u32string shifted(std::u32string text, char32_t first, char32_t last, int by);
std::u32string toHiragana(std::u32string);
std::u32string toKatakana(std::u32string);
/// Letters from A to Z only.
std::u32string toLower(std::u32string);

/// With asterisks in place of these words, in whichever kana, and of the letters also capitals.
std::u32string masked(std::u32string text, const std::vector<std::string>& words);
