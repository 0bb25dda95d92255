#pragma once
#include "engine/draw/text.hpp"

namespace engine {

class UIPanel;
class Canvas;

/// Takes what the widgets of one panel show, as quads.
class Painter {
public:
    /// A picture in a place of the widget's own units. `slice`: left, right, top, foot keep their size.
    void picture(const Picture&, Rect place, Color, const float* slice = nullptr, bool adds = false);
    void text(const TextBlock&, float x, float y, float size, Color, float edge, Color edgeColour);

private:
    friend class UIPanel;
    friend class Canvas;
    struct Batch {
        const Texture* texture;
        int first, count;
        bool opaque;
        float left, low, right, top;
    };
    void quad(const Vec3 (&corner)[4], const Texture* t, float u, float v, float du, float dv, Color c, bool glyph,
              bool adds, bool opaque);
    Affine _at;
    float _alpha = 1, _pixels = 1;
    bool _flat = true, _full = false;
    Fonts* _fonts = nullptr;
    std::vector<Vertex> _corners;
    std::vector<Batch> _batches;
};

} // namespace engine
