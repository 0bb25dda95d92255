#pragma once
#include "engine/draw/text.hpp"
#include "engine/ui/widget.hpp"

namespace engine {

class UILabel : public UIWidget {
public:
    static void describe(Describe<UILabel> d);
    void draw(Painter&) override;
    void onWritten() override { _laid = false, object()->touch(); }
    void setText(const std::string& t) { set(text, t); }
    /// How large the text is, at once after it was set.
    Vec2 printed();
    std::string text, face = "body";
    float fontSize = 21, edge = 0, leading = 1.6f;
    int align = 1; ///< 0 left, 1 middle, 2 right
    bool wraps = false, plain = false;
    Color edgeColor{28 / 255.f, 21 / 255.f, 51 / 255.f, 1};

private:
    void layOut();
    TextBlock _block;
    bool _laid = false;
};

} // namespace engine
