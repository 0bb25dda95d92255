#include "engine/ui/label.hpp"
#include "engine/affine.hpp"
#include "engine/draw/mark_up.hpp"
#include "engine/ui/painter.hpp"
#include "engine/utf8.hpp"
#include <algorithm>

namespace engine {

COMPONENT(UILabel)

void UILabel::describe(Describe<UILabel> d) {
    d.base<UIWidget>()
        .field("text", &UILabel::_text)
        .field("plain", &UILabel::_plain)
        .field("shrinks", &UILabel::_shrinks)
        .field("face", &UILabel::_face);
    d.field("fontSize", &UILabel::_fontSize).field("leading", &UILabel::_leading).field("align", &UILabel::_align);
    d.field("gradient", &UILabel::_gradient).field("gradientTop", &UILabel::_gradientTop);
    d.field("gradientFoot", &UILabel::_gradientFoot);
    d.field("outline", &UILabel::_outline).field("outlineWidth", &UILabel::_outlineWidth);
}

void UILabel::onWritten() {
    _printedFontSize = 0;
    UIWidget::onWritten();
}

const TextBlock& UILabel::block() const {
    if (_printedFontSize) return _block;
    Vec2 room = givenSize();
    TextStyle style{_face, _fontSize, _shrinks ? 0 : room.x, _leading, _align, _plain};
    const std::string text = _text + _rest;
    layOut(text, style, _block);
    float fits =
        !_shrinks ? 1 : std::min(room.x > 0 ? room.x / _block.width : 1, room.y > 0 ? room.y / _block.height : 1);
    if (fits < 1) style.size *= fits, layOut(text, style, _block);
    _printedFontSize = style.size;
    return _block;
}

Vec2 UILabel::printedSize() const { return {block().width, block().height}; }

Rect UILabel::box() const {
    Rect box = UIWidget::box();
    if (givenSize().x <= 0) box.x = -box.width * (int(_align) / 2.f);
    return box;
}

/// Where the block begins: at the side to which it is aligned, and in a higher box as its pivot says.
Vec2 UILabel::pen() const {
    Rect b = box();
    return {b.x + b.width * (int(_align) / 2.f), b.top() - (b.height - block().height) * (1 - pivot().y)};
}

void UILabel::draw(Painter& painter) {
    Color top = _gradient ? color() * _gradientTop : color(), foot = _gradient ? color() * _gradientFoot : color();
    auto& text = block();
    std::size_t seen = text.signs.size();
    if (!_rest.empty()) {
        const auto characters = toCharacters(_plain ? _text : MarkUp::strip(_text));
        seen = characters.size() - std::ranges::count(characters, U'\n');
    }
    painter.text(text, pen(), {_printedFontSize, top, foot, _outlineWidth, _outline}, seen);
}

std::string UILabel::linkAt(Vec2 page) const {
    Vec2 at = Affine::ofTree(*object()).back(page), from = pen();
    float x = at.x - from.x, y = from.y - at.y;
    for (auto& sign : block().signs) {
        bool hit = x >= sign.x && x < sign.x + sign.advance && y < sign.y + _printedFontSize * 0.4f &&
                   y > sign.y - _printedFontSize * 1.2f;
        if (hit && sign.link) return _block.links[sign.link];
    }
    return {};
}

Rect UILabel::caretAt(int character) const {
    auto& signs = block().signs; // line breaks have none
    std::size_t next = 0;
    int breaks = 0;
    bool opens = true; // a line
    for (std::string_view rest = _text; character > 0 && !rest.empty(); --character) {
        opens = takeCharacter(rest) == '\n';
        opens ? ++breaks : (breaks = 0, ++next);
    }
    next = std::min(next, signs.size()); // without a font there are none
    Vec2 from = pen();
    float x = 0, y = _fontSize * 0.88f;
    if (next > 0) y = signs[next - 1].y + breaks * _leading * _fontSize;
    if (!opens && next > 0) x = signs[next - 1].x + signs[next - 1].advance;
    if (next < signs.size() && (opens || signs[next].y == y)) x = signs[next].x, y = signs[next].y;
    return {from.x + x, from.y - y - _fontSize * 0.2f, 0, _fontSize * 1.15f};
}

} // namespace engine
