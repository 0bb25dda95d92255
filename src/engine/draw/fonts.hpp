#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The fonts of all text, in chains: a sign that a chain's first font lacks comes from the next.
class Fonts {
public:
    Fonts();
    ~Fonts();

    /// The fonts in use.
    static Fonts& all();

    /// Adds a font file to the end of a chain. `bolder` thickens its signs, in shares of their size, to stand beside a
    /// heavier font; those of `spared` come from the next. False, and a line in the log that names the file, when it
    /// can't be read.
    bool add(const std::string& chain, const std::string& file, int index = 0, float bolder = 0,
             std::string_view spared = {});

    /// Adds all that a text file lists: a chain, a font file, its number in that file, how much bolder and what is
    /// spared, one a line. A relative path begins beside the list.
    void load(const std::string& list);

    /// A sign of some font. Lengths are in sizes, so that text breaks alike on every screen.
    struct Sign {
        std::uint16_t font = 0, glyph = 0;
        float advance = 1;
    };
    /// Finds signs in one chain. Keep it while laying out a text.
    class Chain;
    const Chain* chain(std::string_view name) const;
    const Sign& find(const Chain&, char32_t) const;
    /// How much farther apart two neighbours of one font stand than alone, in sizes: mostly 0, below 0 in "AV".
    float kerning(unsigned font, char32_t left, char32_t right) const;

    /// One sign as it is printed.
    struct Look {
        std::uint16_t font, glyph;
        float pixels; ///< its size
        float edge;   ///< a line round it, that many pixels wide on both sides; 0: the sign itself
        int quarter;  ///< how many quarters of a pixel it stands right of a whole one
    };
    /// How much of each pixel a sign covers, and where it lies from the pen, y up.
    struct Print {
        int left = 0, top = 0, width = 0, height = 0;
        std::vector<std::uint8_t> cover;
    };
    Print print(const Look&) const;

private:
    struct Library;
    std::unique_ptr<Library> _library;
};

} // namespace engine
