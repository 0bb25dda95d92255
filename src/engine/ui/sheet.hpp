#pragma once
#include "engine/draw/renderer.hpp"
#include "engine/ui/painter.hpp"
#include <utility>

namespace engine {

class Object;

/// What a panel painted, ready on the graphics card, and how it lies on the screen now.
class Sheet {
public:
    /// Takes what was painted.
    void take(const Painter&);

    /// Puts it on a screen of that size. No clip: all of it is seen.
    void place(const Matrix&, const Clip*, int width, int height);
    /// The pixels that it can reach: none when nothing of it is seen.
    const Clip::Sides& reach() const { return _reach; }
    /// Those before it was last placed.
    const Clip::Sides& lastReach() const { return _lastReach; }

    /// Was it painted anew, moved or clipped otherwise since this was last asked?
    bool hasStirred() { return std::exchange(_stirred, false); }

    void draw(Renderer&) const;

    /// How far it has faded, and with what. Neighbours with the same `fader` are drawn as one, so that nothing shines
    /// through what lies on it.
    float alpha = 1;
    const Object* fader = nullptr;

private:
    Clip::Sides pixels(const Painter::Batch&, int width, int height) const;

    Mesh _mesh;
    std::vector<Painter::Batch> _batches;
    std::vector<Clip::Sides> _places; ///< of the batches, in pixels
    Matrix _matrix;
    Clip _clip;
    bool _clips = false, _stirred = false;
    bool _shrinks = false; ///< it is seen smaller than it was painted
    Clip::Sides _reach, _lastReach;
};

} // namespace engine
