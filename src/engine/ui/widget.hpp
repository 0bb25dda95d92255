#pragma once
#include "engine/draw/shape.hpp"
#include "engine/object.hpp"

namespace engine {

class Painter;

/// Something to see. Lower depths lie below; equal ones in the tree's order.
class UIWidget : public Component {
public:
    static void describe(Describe<UIWidget> d);
    virtual void draw(Painter&) {}
    void onWritten() override { object()->touch(); }
    UIWidget* widget() override { return this; }
    Vec2 size;
    Color color;
    int depth = 0;
    template <class V> void set(V& field, const V& value) {
        if (!(field == value)) field = value, onWritten();
    }
};

} // namespace engine
