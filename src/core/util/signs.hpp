#pragma once

/// Is it one of the letters, kana, kanji and symbols that all devices can show? Players may type no others.
bool isShownEverywhere(char32_t);
/// A space of any width, a tab or a line break.
bool isBlank(char32_t);
