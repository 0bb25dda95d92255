#pragma once
#include "engine/draw/blend.hpp"
#include "engine/draw/rect.hpp"
#include "engine/draw/texture.hpp"
#include "engine/ui/widget.hpp"

namespace engine {

/// Shows a texture, or the part of it that its UV rectangle names. Without a texture it shows nothing.
class UITexture : public UIWidget {
public:
    static void describe(Describe<UITexture>);

    const std::shared_ptr<Texture>& texture() const { return _texture; }
    void setTexture(std::shared_ptr<Texture> texture) { set(_texture, std::move(texture)); }

    /// In shares of the texture, from its lower left: 0,0,1,1 is all of it. Beyond 1 it repeats.
    Rect uvRect() const { return _uvRect; }
    void setUvRect(Rect part) { set(_uvRect, part); }

    void setBlend(Blend blend) { set(_blend, blend); }

    void draw(Painter&) override;

protected:
    Vec2 ownSize() const override;

private:
    std::shared_ptr<Texture> _texture;
    Rect _uvRect{0, 0, 1, 1};
    Blend _blend = Blend::Over;
};

} // namespace engine
