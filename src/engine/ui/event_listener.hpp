#pragma once
#include "engine/subject.hpp"
#include "engine/ui/touchable.hpp"

namespace engine {

/// Tells as streams what its object hears of the pointer (`UITouchable` says when). Add it to any object.
class UIEventListener : public Component, public UITouchable {
public:
    Subject<bool> hover, press, select, tooltip; ///< true when it begins
    Subject<> click, doubleClick, longPress;
    Subject<> dragStart, dragEnd;
    Subject<Vec2> drag;                              ///< the way since the last one
    Subject<Handle<Object>> dragOver, dragOut, drop; ///< what was dragged here
    Subject<float> scroll;
    Subject<Key> key;

    void onCreate() override;
    void onHover(bool over) override { hover.next(over); }
    void onPress(bool down) override { press.next(down); }
    void onClick() override { click.next(); }
    void onDoubleClick() override { doubleClick.next(); }
    bool onLongPress() override;
    void onDragStart() override { dragStart.next(); }
    void onDrag(Vec2 step) override { drag.next(step); }
    void onDragEnd() override { dragEnd.next(); }
    void onDragOver(Object& dragged) override { dragOver.next(&dragged); }
    void onDragOut(Object& dragged) override { dragOut.next(&dragged); }
    void onDrop(Object& dragged) override { drop.next(&dragged); }
    void onSelect(bool selected) override { select.next(selected); }
    void onKey(Key k, bool) override { key.next(k); }
    void onScroll(float lines) override { scroll.next(lines); }
    void onTooltip(bool show) override { tooltip.next(show); }
    /// Where things are dropped, they are taken up as well.
    bool isCarried() const override { return drop.heard(); }
};

} // namespace engine
