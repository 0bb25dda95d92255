#pragma once
#include "engine/draw/text_layout.hpp"
#include "engine/ui/widget.hpp"

namespace engine {

/// A text. Mark-up colours and links parts of it (`MarkUp` tells how); what players typed is set plain, or it could do
/// so. With a width its lines break there. Without one it begins, ends or has its middle at its object's place, as
/// aligned.
class UILabel : public UIWidget {
public:
    static void describe(Describe<UILabel>);

    const std::string& text() const { return _text; }
    /// `rest` is still to come. It has its room already, so that no line moves while a text is typed.
    void setText(std::string text, std::string rest = {}) {
        set(_rest, std::move(rest));
        set(_text, std::move(text));
    }
    /// Shows mark-up as it is.
    bool plain() const { return _plain; }
    void setPlain(bool plain) { set(_plain, plain); }

    /// Where the text is wider or higher than `size`, it is printed smaller instead of breaking its lines.
    void setShrinks(bool shrinks) { set(_shrinks, shrinks); }

    float fontSize() const { return _fontSize; }
    void setFontSize(float size) { set(_fontSize, size); }
    Align align() const { return _align; }
    void setAlign(Align align) { set(_align, align); }

    /// The line round each sign.
    Color outline() const { return _outline; }
    void setOutline(Color color) { set(_outline, color); }
    float outlineWidth() const { return _outlineWidth; }
    void setOutlineWidth(float width) { set(_outlineWidth, width); }

    /// Each line's colour runs from one to another. Both tint the label's colour.
    void setGradient(bool on) { set(_gradient, on); }
    void setGradient(Color top, Color foot) { set(_gradientTop, top), set(_gradientFoot, foot), setGradient(true); }

    /// How large the text is as printed, at once after it was set.
    Vec2 printedSize() const;
    /// What the link at this point of the page leads to; empty when there is none.
    std::string linkAt(Vec2 page) const;
    /// Where a caret stands after so many characters of a plain text: a box without width, as high as the signs.
    Rect caretAt(int character) const;

    Rect box() const override;
    void onWritten() override;
    void draw(Painter&) override;

protected:
    Vec2 ownSize() const override { return printedSize(); }

private:
    const TextBlock& block() const;
    Vec2 pen() const;

    std::string _text, _rest, _face = "body";
    float _fontSize = 21, _leading = 1.6f, _outlineWidth = 0;
    Align _align = Align::Middle;
    bool _plain = false, _shrinks = false, _gradient = false;
    Color _gradientTop, _gradientFoot;
    Color _outline{28 / 255.f, 21 / 255.f, 51 / 255.f, 1};
    mutable TextBlock _block;
    mutable float _printedFontSize = 0; ///< the font's, after it shrank; 0: the text must be set anew
};

} // namespace engine
