#pragma once
#include "engine/describe.hpp"
#include "engine/draw/color.hpp"
#include "engine/draw/rect.hpp"

namespace engine {

class Painter;

/// Something to see, round its object's place. Without a picture it still has a size, which lists and scroll views
/// heed.
class UIWidget : public Component {
public:
    static void describe(Describe<UIWidget>);

    /// Width and height in page units: as set, or else those of what it shows.
    Vec2 size() const;
    /// 0 leaves a side to what it shows.
    void setSize(Vec2 size) { set(_size, size); }
    /// Takes the size of what it shows, in whole units.
    void makePixelPerfect();

    /// Which point of it lies at its object's place: 0,0 is the lower left, 0.5,0.5 the middle.
    Vec2 pivot() const { return _pivot; }
    void setPivot(Vec2 pivot) { set(_pivot, pivot); }
    /// The box that it fills, from its object's place.
    virtual Rect box() const;

    Color color() const { return _color; }
    void setColor(Color color) { set(_color, color); }
    /// The colour's. Widgets below its object fade with it.
    float alpha() const { return _color.a; }
    void setAlpha(float alpha) { set(_color, _color.withAlpha(alpha)); }

    /// Among the widgets of one panel, lower depths lie below; equal ones in the tree's order.
    int depth() const { return _depth; }
    void setDepth(int depth) { set(_depth, depth); }

    void onWritten() override { object()->touch(); }
    UIWidget* widget() override { return this; }

    /// Gives the painter what it shows. Asked only when something in its panel changed.
    virtual void draw(Painter&) {}

protected:
    /// The size of what it shows.
    virtual Vec2 ownSize() const { return {}; }
    Vec2 givenSize() const { return _size; }

    /// For setters: the panel is painted anew only when the value is another.
    template <class V> void set(V& field, V value) {
        if (!(field == value)) field = std::move(value), onWritten();
    }

private:
    Vec2 _size, _pivot{0.5f, 0.5f};
    Color _color;
    int _depth = 0;
};

} // namespace engine
