#pragma once
#include "engine/draw/blend.hpp"
#include "engine/draw/clip.hpp"
#include "engine/draw/color.hpp"
#include "engine/draw/matrix.hpp"
#include "engine/draw/mesh.hpp"
#include "engine/draw/render_target.hpp"
#include "engine/draw/screen_pass.hpp"
#include <memory>

namespace engine {

class Texture;

/// All drawing goes through here: quads with the same texture, blend and clip are one call to the graphics card.
/// Needs a context of OpenGL ES 3; when that was lost and made anew, all goes there again by itself.
class Renderer {
public:
    /// Draws go there from now on, and change only the pixels in this area.
    void begin(const Frame&, const Clip::Sides& area = Clip::Sides::everything);
    const Frame& frame() const { return _frame; }
    const Clip::Sides& area() const { return _area; }
    /// Copies a frame to the window, which is as large.
    void show(const Frame&);
    void clear(Color);

    /// What the quads of a draw have in common.
    struct Look {
        const Texture* texture = nullptr;
        const Clip* clip = nullptr;
        Blend blend = Blend::Over;
        bool solid = false; ///< replaces what is there: no need to blend
        bool faces = false; ///< of a model: their backs aren't seen, and the texture repeats
        bool signs = false; ///< there is text among them
        bool small = true;  ///< some show more than a pixel of the texture in one: they need its smaller sizes
    };
    void draw(const Mesh&, int firstQuad, int quads, const Matrix&, const Look&);

    /// What is drawn until `endFade`, within these pixels, fades as one: nothing shines through what lies on it.
    void beginFade(const Clip::Sides&);
    void endFade(float alpha);

    /// The texture that holds the glyphs of all text.
    void setGlyphs(unsigned texture) { _glyphs = texture; }

    /// How often the graphics card was called to draw since this was last set to 0.
    int draws = 0;

private:
    struct Program : OnCard {
        using OnCard::operator=;
        int matrix, edges, softness, maskPlace;
    };
    void prepare();
    void use(const Program&, const Clip&);
    void limit(const Clip::Sides&) const;

    Frame _frame;
    Clip::Sides _area;
    std::unique_ptr<RenderTarget> _fading;
    Clip::Sides _fadingPixels;
    ScreenPass _fade{"void main() { colour = texture(picture, uv) * values[0].x; }"};
    Program _programs[2][2]; ///< for what is clipped, and for what has text
    OnCard _indices, _white;
    unsigned _glyphs = 0;
};

} // namespace engine
