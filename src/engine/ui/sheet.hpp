#pragma once
#include "engine/draw/renderer.hpp"
#include "engine/ui/painter.hpp"

namespace engine {

class UIPanel;

/// What a panel painted, ready on the graphics card, and how it lies on the screen now.
class Sheet {
public:
    /// Takes what was painted.
    void take(const Painter&);
    bool empty() const { return _batches.empty(); }

    /// Puts it on a screen of that size. No clip: all of it is seen.
    void place(const Matrix&, const Clip*, int width, int height);
    /// The pixels that it can reach.
    const Clip::Sides& reach() const { return _reach; }

    void draw(Renderer&) const;

    /// Panels that fade together are drawn as one, so that nothing shines through what lies on it: `fader` says which
    /// do, and `alpha` how far they have faded.
    const UIPanel* fader = nullptr;
    float alpha = 1;

private:
    Clip::Sides pixels(const Painter::Batch&, int width, int height) const;

    Mesh _mesh;
    std::vector<Painter::Batch> _batches;
    std::vector<Clip::Sides> _places; ///< of the batches, in pixels
    Matrix _matrix;
    Clip _clip;
    bool _clips = false;
    Clip::Sides _reach;
};

} // namespace engine
