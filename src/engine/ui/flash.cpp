#include "engine/ui/flash.hpp"
#include "engine/object.hpp"
#include "engine/ui/painter.hpp"
#include "engine/ui/texture.hpp"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(UIFlash)

void UIFlash::describe(Describe<UIFlash> d) {
    d.base<UIWidget>().field("offset", &UIFlash::_offset).field("turn", &UIFlash::_turn);
    d.field("strength", &UIFlash::_strength).field("width", &UIFlash::_width);
}

void UIFlash::setBand(float offset, float turn, float strength, float width) {
    set(_offset, offset), set(_turn, turn), set(_strength, strength), set(_width, width);
}

void UIFlash::draw(Painter& painter) {
    auto shown = get<UITexture>();
    if (!shown || !shown->texture() || _strength <= 0 || _width <= 0) return;
    auto& texture = *shown->texture();
    Rect box = shown->box(), uv = shown->uvRect();
    float c = std::cos(_turn * float(2 * M_PI)), s = std::sin(_turn * float(2 * M_PI));
    // The texture once more, as light, in boxes small enough for the band's slopes.
    constexpr int boxes = 16;
    auto corner = [&](int i, int j) {
        float x = float(i) / boxes, y = float(j) / boxes, across = (x - 0.5f) * c + (y - 0.5f) * s;
        float light = _strength * std::max(0.f, 1 - std::abs(across - _offset * (0.71f + _width)) / _width);
        return Painter::Corner{{box.x + x * box.width, box.y + y * box.height, 0},
                               (uv.x + x * uv.width) * texture.width(),
                               (1 - uv.y - y * uv.height) * texture.height(),
                               color().withAlpha(alpha() * std::min(light, 1.f))};
    };
    for (int j = 0; j < boxes; ++j)
        for (int i = 0; i < boxes; ++i) {
            Painter::Corner all[] = {corner(i, j + 1), corner(i + 1, j + 1), corner(i, j), corner(i + 1, j)};
            bool lit = std::any_of(all, all + 4, [](auto& c) { return c.color.a > 0; });
            if (lit) painter.quad(&texture, all, Blend::Add);
        }
}

} // namespace engine
