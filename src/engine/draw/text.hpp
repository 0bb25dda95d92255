#pragma once
#include "engine/draw/pictures.hpp"
#include "engine/draw/renderer.hpp"

namespace engine {

enum class Align { Left, Middle, Right };

struct TextStyle {
    std::string face = "body"; ///< a chain of fonts
    float size = 21;
    float width = 0;      ///< breaks lines there; 0: only where the text does
    float leading = 1.6f; ///< from line to line, in sizes
    Align align = Align::Left;
    bool plain = false; ///< no mark-up: what players typed
};

/// A text with its lines broken, in page units: the same on every screen.
struct TextBlock {
    struct Sign {
        unsigned short font, glyph;
        float x, y; ///< its pen, from the block's upper left, y down
        Color colour;
    };
    std::vector<Sign> signs;
    float width = 0, height = 0;
    int lines = 0;
};

struct Glyph {
    short left, top;
    unsigned short width, height, u, v;
};

/// Fonts in chains, and the glyphs drawn so far at the very pixel sizes in which they are shown.
class Fonts {
public:
    explicit Fonts(Renderer&);
    ~Fonts();
    void chain(const std::string& face, std::vector<std::pair<std::string, int>> files);

    void layOut(std::string_view text, const TextStyle&, TextBlock& out);

    /// None while the glyph texture is full: then `round` has changed, and all text must be drawn anew.
    const Glyph* glyph(unsigned font, unsigned glyph, float pixels, float edge, int phase);
    void upload();
    int round = 0;
    int uploads = 0, made = 0;
    const Texture& texture() const { return *_texture; }

private:
    struct Impl;
    std::unique_ptr<Impl> _;
    std::unique_ptr<Texture> _texture;
    Renderer& _renderer;
};

char32_t nextChar(std::string_view& utf8);

} // namespace engine
