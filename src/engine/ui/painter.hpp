#pragma once
#include "engine/draw/affine.hpp"
#include "engine/draw/color.hpp"
#include "engine/draw/picture.hpp"
#include "engine/draw/rect.hpp"
#include "engine/draw/renderer.hpp"

namespace engine {

class GlyphSheet;
struct TextBlock;

/// Takes what the widgets of one panel show, and makes it quads that are drawn in few calls.
/// Places are in the widget's own units, from its object's place, y up.
class Painter {
public:
    /// Starts anew. `beyond`: how far solid pictures run on above and below, on a screen taller than the page.
    void begin(GlyphSheet&, bool flat, float beyond);
    /// Whose turn it is: where it stands, how far it has faded, and how many pixels one of its units is.
    void turnTo(const Affine& at, float alpha, float pixels);

    /// Stretched to `place`; its slices keep their size. `adds`: its light comes on top of what lies below.
    void picture(const Picture&, Rect place, Color, Blend = Blend::Over, bool adds = false);
    /// A box of plain colour.
    void fill(Rect place, Color);
    /// A part of a texture: `pixels` are counted from its upper left, down.
    void texture(const Texture&, Rect pixels, Rect place, Color, Blend = Blend::Over, bool adds = false);
    /// `pen` is the upper left of the first line.
    void text(const TextBlock&, Vec2 pen, float size, Color, float outlineWidth = 0, Color outline = {});

    /// Quads that one call draws, and the box round them.
    struct Batch {
        const Texture* texture; ///< none: text and plain colour go with any
        Blend blend;
        int first, count;
        float left, foot, right, top;
    };
    const std::vector<Vertex>& corners() const { return _corners; }
    const std::vector<Batch>& batches() const { return _batches; }
    /// The glyphs didn't all fit their texture: what was painted must be painted anew.
    bool failed() const { return _failed; }

private:
    struct Ink {
        const Texture* texture;
        Color color;
        Blend blend;
        bool adds;
        Vertex::Kind kind;
    };
    struct Part {
        float left = 0, top = 0, right = 0, foot = 0;
    };
    void quad(const Vec3 (&corner)[4], const Part& pixels, const Ink&);
    void quad(const Part& place, const Part& pixels, const Ink&);

    GlyphSheet* _glyphs = nullptr;
    Affine _at;
    float _alpha = 1, _pixels = 1, _beyond = 0;
    bool _flat = true, _failed = false;
    std::vector<Vertex> _corners;
    std::vector<Batch> _batches;
};

} // namespace engine
