#pragma once
#include "engine/draw/rect.hpp"
#include "engine/subject.hpp"
#include "engine/ui/taps.hpp"
#include "engine/ui/touchable.hpp"
#include <optional>

namespace engine {

class UIScrollView;

/// The player's finger or mouse, and the keys. A world has one, at its root; all places are on the page.
///
/// The window tells what happens, or a test does. At the beginning of the next frame the touched objects hear of it;
/// after a release, the next press waits for another frame.
class Pointer : public Component {
public:
    /// The one of that component's world. Throws `Gone` where nobody can touch anything.
    static Pointer& of(const Component&);

    /// Where it is, or was last.
    Vec2 position() const { return _position; }
    /// Where the last press came down. It may have moved on in the same frame.
    Vec2 start() const { return _start; }
    bool held() const { return _held; }
    /// What happened since the last frame. A quick tap does all at once.
    bool began() const { return _began; }
    bool moved() const { return _moved; }
    /// The player let go. A touch that was taken away only isn't held any more: nothing may come of it.
    bool lifted() const { return _lifted; }

    /// The depth of the panel that the last press came down on. Beside the page, its nearest place counts.
    int depth() const { return _depth; }

    /// The object that is touched now.
    Object* pressed() const { return _pressed.get(); }
    /// The one that gets the keys.
    Object* selected() const { return _selected.get(); }
    void select(Object*);

    /// All objects that could be touched there, the topmost first. Only that one is.
    std::vector<Object*> objectsAt(Vec2) const;

    /// This press won't be a click.
    void cancelClick();
    /// Does he tap on there, at something that has come up since and that he can't have read? (`UIReadable`)
    bool tapsOn(Vec2 at) const;

    // What happens.
    void press(Vec2 at);
    void move(Vec2 to);
    void release();
    /// Taken away by the system: nothing is clicked or dropped.
    void cancel();
    /// The wheel. It moves the list below the pointer, or else the page's largest.
    void scroll(float lines);
    /// The same to the side. It moves only what goes there.
    void scrollSideways(float lines);
    /// The same by keys, which move lists up and down only.
    void turn(float lines);
    void key(Key, bool shift = false);
    void type(std::string text);
    void compose(std::string text, int caret, int converting = 0);

    /// The back key or Escape was pressed, and no text is being typed.
    Subject<> back;

    /// Where text is being typed, so that a keyboard can be shown beside it. None: no keyboard.
    std::optional<Rect> typing;
    /// What was copied, until the window has taken it.
    std::optional<std::string> copied;

    void onCreate() override;

private:
    void begin();
    void then(Function<void()> act);
    void moveTo(Vec2);
    int depthAt(Vec2) const;
    Taps tapsAt(Vec2, const Object* there) const;
    bool isUncovered(Vec2 at, const Object* there) const;
    UIScrollView* listAt(Vec2) const;
    UIScrollView* mainList() const; ///< the largest that moves up and down, and isn't covered
    void goDown();
    void drag(Vec2 step);
    void letGo(bool counts);
    void hover(Object*);
    void wait();

    struct Event {
        Function<void()> act;
        std::optional<Vec2> to; ///< instead: it moved there
        bool isPress = false;
    };

    std::vector<Event> _events;
    Taps _taps;
    bool _isMeant = true; ///< what is pressed: else no click follows
    Vec2 _position, _start;
    std::optional<Vec2> _buttonAt; ///< where the last click was, if on a button
    bool _held = false, _began = false, _moved = false, _lifted = false, _hasLetGo = false;
    bool _mouse = false, _drags = false, _clicks = false, _long = false, _tooltip = false;
    double _since = 0, _clicked = -1;
    int _depth = 0;
    bool _carries = false; ///< what is pressed, once the finger is too far for a click
    Handle<Object> _over;  ///< was told that a mouse is over it
    Handle<Object> _pressed, _hovered, _selected, _lastClicked;
    std::vector<Handle<UIScrollView>> _lists; ///< that a drag could move, the nearest first
    Handle<UIScrollView> _list;               ///< that it does
};

} // namespace engine
