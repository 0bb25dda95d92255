#include "engine/ui/texture.hpp"
#include "engine/ui/painter.hpp"

namespace engine {

COMPONENT(UITexture)

void UITexture::describe(Describe<UITexture> d) {
    d.base<UIWidget>().field("texture", &UITexture::_texture).field("uvRect", &UITexture::_uvRect);
}

Vec2 UITexture::ownSize() const {
    if (!_texture) return {};
    Vec2 all = _texture->size();
    return {all.x * _uvRect.width, all.y * _uvRect.height};
}

void UITexture::draw(Painter& painter) {
    if (!_texture) return;
    float w = _texture->width(), h = _texture->height();
    painter.texture(*_texture, {_uvRect.x * w, (1 - _uvRect.top()) * h, _uvRect.width * w, _uvRect.height * h}, box(),
                    color());
}

} // namespace engine
