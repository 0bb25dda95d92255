#pragma once
#include "engine/draw/image.hpp"
#include "engine/draw/on_card.hpp"
#include <memory>

namespace engine {

/// Where the renderer draws: a target's pixels, or with id 0 the window's.
struct Frame {
    unsigned id = 0;
    int width = 0, height = 0;

    /// What was drawn there.
    Image read() const;
};

/// A picture that is drawn by the renderer instead of being loaded: a faded sheet, a scene that is filtered, a page in
/// a test.
class RenderTarget {
public:
    RenderTarget(int width, int height) : _width(width), _height(height) {}
    ~RenderTarget();
    RenderTarget(const RenderTarget&) = delete;

    int width() const { return _width; }
    int height() const { return _height; }

    /// Made on the graphics card when it is first asked for.
    Frame frame() const;
    unsigned texture() const { return frame(), _texture.id; }

private:
    int _width, _height;
    mutable OnCard _frame, _texture;
};

/// The target, made anew when it has another size.
RenderTarget& sized(std::unique_ptr<RenderTarget>&, int width, int height);

} // namespace engine
