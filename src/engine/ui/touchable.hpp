#pragma once
#include "engine/object.hpp"

namespace engine {

/// Keys that do more than typing a sign.
enum class Key { Enter, Escape, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, SelectAll, Copy, Cut };

/// What a component hears of the pointer on its object, which needs a `UITouchArea`. Inherit it beside `Component` and
/// override what you need. All lengths are page units.
class UITouchable {
public:
    /// A mouse came over it or left it. Fingers don't hover.
    virtual void onHover(bool /*over*/) {}
    virtual void onPress(bool /*down*/) {}
    /// Pressed and released without being dragged, pressed long, or taken by something else.
    virtual void onClick() {}
    /// False: a click now does nothing, as the second half of a double click on a switch.
    virtual bool takesClick() const { return true; }
    virtual void onDoubleClick() {}
    /// It is still held, but no click will follow: a list moves, or something else took the touch.
    virtual void onClickLost() {}
    /// Held for half a second without moving. True: that was meant, and no click follows.
    virtual bool onLongPress() { return false; }

    /// Moved while it was pressed, wherever the pointer is by now.
    virtual void onDragStart() {}
    virtual void onDrag(Vec2 /*step*/) {}
    virtual void onDragEnd() {}
    /// Something else is dragged over it, away from it, or is dropped on it: after its `onPress(false)`, in the same
    /// frame.
    virtual void onDragOver(Object& /*dragged*/) {}
    virtual void onDragOut(Object& /*dragged*/) {}
    virtual void onDrop(Object& /*dragged*/) {}
    /// True: drags on it are its own, and don't move the list in which it lies.
    virtual bool keepsDrags() const { return isCarried(); }
    /// True: drags carry it elsewhere. They begin where no click can follow any more, so that a hand that shakes moves
    /// nothing.
    virtual bool isCarried() const { return false; }

    /// Clicked last: keys and text go to it from now on.
    virtual void onSelect(bool /*selected*/) {}
    virtual void onKey(Key, bool /*shift*/) {}
    virtual void onText(const std::string& /*typed*/) {}
    /// What an input method is still making of the keys, which isn't typed yet: where its caret is, and how many
    /// characters from there on it is converting.
    virtual void onComposition(const std::string& /*text*/, int /*caret*/, int /*converting*/) {}

    virtual void onScroll(float /*lines*/) {}
    /// A mouse rests on it for a while, or moves on.
    virtual void onTooltip(bool /*show*/) {}

protected:
    ~UITouchable() = default;
};

} // namespace engine
