#pragma once
#include "engine/ui/label.hpp"

/// Sets the text of a label that has a width, in the largest type from `font` down in which its lines are at most
/// `height` high.
inline void fitText(engine::UILabel& label, std::string text, float font, float height) {
    constexpr float smallest = 12;
    label.setText(std::move(text));
    label.setFontSize(font);
    while (font > smallest && label.printedSize().y > height) label.setFontSize(--font);
}
