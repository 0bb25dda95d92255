#pragma once
#include "engine/affine.hpp"
#include "engine/draw/blend.hpp"
#include "engine/draw/color.hpp"
#include "engine/draw/mesh.hpp"
#include "engine/draw/picture.hpp"
#include "engine/draw/rect.hpp"
#include "engine/draw/text_layout.hpp"

namespace engine {

class GlyphSheet;
class Screen;

/// Takes what the widgets of one panel show, and makes it quads that are drawn in few calls.
/// Places are in the widget's own units, from its object's place, y up.
class Painter {
public:
    struct Ink {
        Color color;
        Blend blend = Blend::Over;
    };
    /// Stretched to `place`; its slices keep their size.
    void picture(const Picture&, Rect place, const Ink&);
    /// The part `uv` of a texture, in shares from its lower left; beyond 0 and 1 it repeats. A solid one that fills the
    /// page runs on to the edges of a higher screen.
    void texture(const Texture&, Rect uv, Rect place, const Ink&);
    /// A box of plain colour.
    void fill(Rect place, Color);

    /// One corner of anything else: its place, the pixel of the texture there, and its colour.
    struct Corner {
        Vec3 place;
        float u, v;
        Color color;
    };
    /// Upper left, upper right, lower left, lower right. Without a texture it has plain colours.
    void quad(const Texture*, const Corner (&)[4], Blend = Blend::Over);
    /// A triangle of a model: seen from where its corners run counterclockwise. Its texture repeats.
    void face(const Texture*, const Corner (&)[3], Blend = Blend::Over);

    struct TextLook {
        float size;
        Color top, foot; ///< the colours of each line's upper and lower edge
        float outlineWidth = 0;
        Color outline;
    };
    /// `pen` is the upper left of the first line, or where lines are aligned.
    void text(const TextBlock&, Vec2 pen, const TextLook&, std::size_t firstSigns = std::string::npos);

    /// Quads that one call draws, and the box round them.
    struct Batch {
        const Texture* texture; ///< none: text and plain colour go with any
        Blend blend;
        bool solid; ///< replaces what is there: no need to blend
        bool faces; ///< of models
        bool signs; ///< some of them are text
        bool small; ///< some need the texture's smaller sizes
        int first, count;
        float left, foot, right, top;

        /// Can one call draw both?
        bool goesWith(const Batch& other) const {
            return blend == other.blend && solid == other.solid && faces == other.faces &&
                   (!texture || !other.texture || texture == other.texture);
        }
    };
    const std::vector<Vertex>& corners() const { return _corners; }
    const std::vector<Batch>& batches() const { return _batches; }

    /// Begins a panel. `flat`: it lies on the page, in whole pixels.
    void begin(GlyphSheet&, const Screen&, bool flat);
    /// Whose turn it is: where it stands, how far it has faded, and how many pixels one of its units is.
    void turnTo(const Affine& at, float alpha, float pixels);
    /// The glyphs didn't fit their texture: all must be painted anew.
    bool failed() const { return _failed; }

private:
    struct Box {
        float left, top, right, foot;
    };
    struct Kind {
        const Texture* texture = nullptr;
        Blend blend = Blend::Over;
        bool solid = false;
        Vertex::Kind pixel = Vertex::plain;
        float du = 0, dv = 0; ///< one pixel, in shares of the texture
        bool face = false;
    };
    static Kind of(const Texture&, Blend);
    Vertex corner(Vec3 place, float u, float v, Color, const Kind&) const;
    void add(const Vertex (&)[4], const Kind&);
    bool isSmall(const Vertex& from, const Vertex& to, const Kind&) const;
    void sign(const TextBlock::Sign&, Vec2 pen, float size, float edge, Color top, Color foot);
    void box(const Box& place, const Box& pixels, Color, const Kind&);

    GlyphSheet* _glyphs = nullptr;
    Affine _at;
    float _alpha = 1, _pixels = 1, _beyond = 0;
    bool _flat = true, _failed = false;
    std::vector<Vertex> _corners;
    std::vector<Batch> _batches;
};

} // namespace engine
