#pragma once
#include "engine/draw/screen_pass.hpp"
#include <memory>

namespace engine {

class Renderer;

/// Corrects a finished picture's colours, then lets its bright parts shine. With neutral values it does nothing.
struct ColorFilter {
    float saturation = 1, brightness = 1, contrast = 1;
    float red = 1, green = 1, blue = 1;

    float bloom = 0;     ///< how strong the light is
    float threshold = 1; ///< how bright a pixel must be to shine
    float radius = 8;    ///< how far its light reaches, in pixels of the smaller picture
    float division = 4;  ///< how much smaller that is: light needs no detail

    bool operator==(const ColorFilter&) const = default;
    bool corrects() const;
    bool shines() const { return bloom > 0 && threshold < 1; }
};

/// What a filter needs on the graphics card.
class ColorFilterPasses {
public:
    ColorFilterPasses();
    ~ColorFilterPasses();

    /// Draws the picture, filtered, to the renderer's target.
    void run(Renderer&, const RenderTarget& picture, const ColorFilter&);

private:
    ScreenPass _correct, _bright, _blur, _join;
    std::unique_ptr<RenderTarget> _corrected, _one, _two;
};

} // namespace engine
