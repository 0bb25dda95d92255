#pragma once
#include "engine/ui/widget.hpp"

namespace engine {

/// Where its object can be touched: its widget's box, unless it has one of its own. It takes every touch there, so one
/// without anything to see blocks what lies below. Disable it to let touches through.
class UITouchArea : public Component {
public:
    static void describe(Describe<UITouchArea>);

    /// Round its object's place. No size: the widget's box.
    void setSize(Vec2 size, Vec2 offset = {}) { _size = size, _offset = offset; }
    Rect box() const;

    /// Lies over areas of lower depth in the same panel: the depth of its widget, or of the first one below its object.
    int depth() const;

private:
    Vec2 _size, _offset;
};

} // namespace engine
