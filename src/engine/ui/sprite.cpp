#include "engine/ui/sprite.hpp"
#include "engine/ui/canvas.hpp"
#include "engine/ui/painter.hpp"

namespace engine {

COMPONENT(UIWidget)
COMPONENT(UISprite)

void UIWidget::describe(Describe<UIWidget> d) {
    d.field("size", &UIWidget::size).field("color", &UIWidget::color).field("depth", &UIWidget::depth);
}

void UISprite::describe(Describe<UISprite> d) {
    d.base<UIWidget>()
        .field("picture", &UISprite::picture)
        .field("slice", &UISprite::slice)
        .field("adds", &UISprite::adds);
}
void UISprite::onWritten() {
    _picture = Canvas::now ? Canvas::now->pictures.find(picture) : nullptr;
    object()->touch();
}
void UISprite::draw(Painter& p) {
    if (!_picture) return;
    Vec2 s = size.x > 0 ? size : Vec2{_picture->width, _picture->height};
    float sides[4];
    for (int i = 0; i < 4 && !slice.empty(); ++i) sides[i] = slice[std::min<std::size_t>(i, slice.size() - 1)];
    p.picture(*_picture, {-s.x / 2, -s.y / 2, s.x, s.y}, color, slice.empty() ? nullptr : sides, adds);
}

} // namespace engine
