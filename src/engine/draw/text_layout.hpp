#pragma once
#include "engine/draw/color.hpp"
#include <cstdint>
#include <string>
#include <vector>

namespace engine {

enum class Align { Left, Middle, Right };
/// "left", "middle" or "right".
bool readText(std::string_view, Align&);

struct TextStyle {
    std::string_view face = "body"; ///< a chain of fonts
    float size = 21;
    float width = 0;      ///< lines end there at the latest; 0: only where the text says so
    float leading = 1.6f; ///< from line to line, in sizes
    Align align = Align::Left;
    bool plain = false; ///< shows mark-up as it is
};

/// A text with its lines broken, in page units: the same on every screen.
struct TextBlock {
    struct Sign {
        std::uint16_t font, glyph;
        float x, y, advance;     ///< its pen, y down from the block's top; x from where its lines are aligned
        std::uint16_t color = 0; ///< of `colors`; 0: the label's own
        std::uint16_t link = 0;  ///< of `links`; 0: none
        bool underlined = false, blank = false;
    };
    std::vector<Sign> signs;
    std::vector<Color> colors{{}};
    std::vector<std::string> links{{}};
    float width = 0, height = 0;
    int lines = 0;
};

/// Sets a text in `block`, whose memory it uses again. Latin breaks between words, Japanese between phrases where that
/// takes no line more, else anywhere but before "、" or after "「". What players write breaks as while they typed it.
void layOut(std::string_view text, const TextStyle&, TextBlock& block);

} // namespace engine
