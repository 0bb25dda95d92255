#pragma once
#include "engine/draw/image.hpp"
#include "engine/draw/on_card.hpp"

namespace engine {

/// A picture that is drawn by the renderer instead of being loaded: a background, a faded sheet, a page in a test.
class RenderTarget {
public:
    RenderTarget(int width, int height) : _width(width), _height(height) {}
    ~RenderTarget();
    RenderTarget(const RenderTarget&) = delete;

    int width() const { return _width; }
    int height() const { return _height; }

    /// What was drawn.
    Image read() const;

    /// For the renderer: its names on the graphics card, made when they are first asked for.
    unsigned frame() const;
    unsigned texture() const { return frame(), _texture.id; }

private:
    int _width, _height;
    mutable OnCard _frame, _texture;
};

} // namespace engine
