#pragma once
#include "engine/draw/color.hpp"
#include <string>

namespace engine {

/// A code in a label's text: "[rrggbb]" or "[rrggbbaa]" colours what follows until "[-]"; "[u]…[/u]" underlines;
/// "[url=target]…[/url]" makes a link. Letters may be large or small, codes may nest or stay open. The styles "b", "i",
/// "s", "c", "sub" and "sup" are codes too, but change nothing: a chain of fonts has one style.
/// "[[]" is a bracket that begins no code.
struct MarkUp {
    enum Kind { none, color, endColor, underline, endUnderline, link, endLink, style, bracket };

    Kind kind = none;
    Color value;             ///< of `color`
    std::string_view target; ///< of `link`, a part of the text that was read

    /// Takes a code off the text's front. `none`: what stands there is text, and stays.
    static MarkUp take(std::string_view& text);
    /// The text without its codes.
    static std::string strip(std::string_view text);
    /// A text that is shown as this one is written, whatever codes it has.
    static std::string escape(std::string_view text);
};

} // namespace engine
