#pragma once
#include "engine/draw/fonts.hpp"
#include "engine/draw/on_card.hpp"
#include "engine/draw/shelves.hpp"
#include <cstdlib>
#include <unordered_map>

namespace engine {

/// A printed sign on the sheet: its place there, and where it lies from its pen, y up.
struct Glyph {
    short left = 0, top = 0;
    std::uint16_t width = 0, height = 0, u = 0, v = 0;
};

/// The texture of all signs that are shown, each printed once at the very size in which it is seen.
class GlyphSheet {
public:
    GlyphSheet();
    ~GlyphSheet();

    /// None when the sheet was full: it is empty now, `round` counts up, and all text must be painted anew.
    const Glyph* find(const Fonts::Look&);
    int round() const { return _round; }
    /// Its width and height in pixels.
    int side() const { return _side; }

    /// Brings to the graphics card what was printed since, and returns the texture's name there.
    unsigned upload();

    int printed = 0; ///< signs so far, for tests

private:
    struct Free {
        void operator()(std::uint8_t* pixels) const { std::free(pixels); }
    };
    /// Memory that is clear and costs nothing until it is written to: most of a sheet waits for its signs.
    using Pixels = std::unique_ptr<std::uint8_t, Free>;

    const Glyph* print(const Fonts::Look&, std::uint64_t key);
    void clear(int side);
    /// From the sheet before this one, if it was there.
    Fonts::Print printOrCopy(const Fonts::Look&, std::uint64_t key) const;

    int _side = 0, _round = 0, _clearedIn = -1;
    Pixels _pixels;
    int _newFrom = 0, _newTo = 0, _usedTo = 0; ///< rows
    Shelves _shelves{0, 0};
    std::unordered_map<std::uint64_t, Glyph> _glyphs;
    OnCard _texture;
    /// What it held when it was last full: much of that is still shown.
    struct {
        int side = 0;
        Pixels pixels;
        std::unordered_map<std::uint64_t, Glyph> glyphs;
    } _former;
};

} // namespace engine
