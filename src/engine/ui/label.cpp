#include "engine/ui/label.hpp"
#include "engine/ui/canvas.hpp"
#include "engine/ui/painter.hpp"

namespace engine {

COMPONENT(UILabel)

void UILabel::describe(Describe<UILabel> d) {
    d.base<UIWidget>()
        .field("text", &UILabel::text)
        .field("face", &UILabel::face)
        .field("fontSize", &UILabel::fontSize)
        .field("edge", &UILabel::edge);
    d.field("leading", &UILabel::leading)
        .field("align", &UILabel::align)
        .field("wraps", &UILabel::wraps)
        .field("plain", &UILabel::plain)
        .field("edgeColor", &UILabel::edgeColor);
}
void UILabel::layOut() {
    if (_laid) return;
    Canvas::now->fonts.layOut(text, {face, fontSize, wraps ? size.x : 0, leading, Align(align), plain}, _block);
    _laid = true;
}
Vec2 UILabel::printed() { return layOut(), Vec2{_block.width, _block.height}; }
void UILabel::draw(Painter& p) {
    layOut();
    float x = wraps ? (align == 0 ? -size.x / 2 : align == 2 ? size.x / 2 : 0) : 0;
    p.text(_block, x, _block.height / 2, fontSize, color, edge, edgeColor);
}

} // namespace engine
