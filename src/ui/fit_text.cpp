/*
 * Tries font sizes from large to small until the text's printed height fits the label.
 */
#include "ui/fit_text.hpp"
#include "engine/ui/label.hpp"
#include "ui/as_written.hpp"

// A `largest` below `smallest` tries nothing, so a `fontSize` of 12 goes straight on to the text
// in one line.
static bool fits(UILabel& label, float largest, float smallest) {
    for (float size = largest; size >= smallest; --size) {
        label.setFontSize(size);
        if (label.printedSize().y <= label.size().y) return true;
    }
    return false;
}

void fitText(UILabel& label, std::string text, float fontSize) {
    constexpr float readable = 15, smallest = 8;
    label.setText(text);
    if (fits(label, fontSize, readable)) return;
    label.setText(inOneLine(text));
    fits(label, fontSize, smallest);
}
