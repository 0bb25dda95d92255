#include "engine/ui/texture.hpp"
#include "engine/ui/painter.hpp"

namespace engine {

COMPONENT(UITexture)

void UITexture::describe(Describe<UITexture> d) {
    d.base<UIWidget>()
        .field("texture", &UITexture::_texture)
        .field("uvRect", &UITexture::_uvRect)
        .field("blend", &UITexture::_blend);
}

Vec2 UITexture::ownSize() const {
    if (!_texture) return {};
    Vec2 all = _texture->size(), given = givenSize();
    all = {all.x * _uvRect.width, all.y * _uvRect.height};
    // With one side given, the other keeps the picture's shape.
    float scale = given.x > 0 && all.x > 0 ? given.x / all.x : given.y > 0 && all.y > 0 ? given.y / all.y : 1;
    return {all.x * scale, all.y * scale};
}

void UITexture::draw(Painter& painter) {
    if (_texture) painter.texture(*_texture, _uvRect, box(), {color(), _blend});
}

} // namespace engine
