#include "engine/ui/sprite.hpp"
#include "engine/log.hpp"
#include "engine/ui/painter.hpp"

namespace engine {

COMPONENT(UISprite)

void UISprite::describe(Describe<UISprite> d) {
    d.base<UIWidget>()
        .field("atlas", &UISprite::_atlas)
        .field("sprite", &UISprite::_sprite)
        .field("blend", &UISprite::_blend);
}

void UISprite::setSprite(std::shared_ptr<Atlas> atlas, std::string name) {
    if (atlas == _atlas && name == _sprite) return;
    _atlas = std::move(atlas), _sprite = std::move(name);
    onWritten();
}

void UISprite::onWritten() {
    _picture = _atlas && !_sprite.empty() ? _atlas->find(_sprite) : nullptr;
    if (_atlas && !_sprite.empty() && !_picture) logError(_atlas->name() + ".atlas: has no picture '" + _sprite + "'");
    UIWidget::onWritten();
}

Vec2 UISprite::ownSize() const { return _picture ? _picture->size() : Vec2{}; }

void UISprite::draw(Painter& painter) {
    if (_picture) painter.picture(*_picture, box(), {color(), _blend});
}

} // namespace engine
