#include "engine/ui/pointer.hpp"
#include "engine/affine.hpp"
#include "engine/draw/screen.hpp"
#include "engine/log.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/click_watcher.hpp"
#include "engine/ui/double_click.hpp"
#include "engine/ui/drag_scroll_view.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/readable.hpp"
#include "engine/ui/scroll_view.hpp"
#include "engine/ui/touch_area.hpp"
#include "engine/waits.hpp"
#include "engine/world.hpp"
#include <algorithm>

namespace engine {

COMPONENT(Pointer)
COMPONENT(UIClickWatcher)

// Page units and seconds. A finger trembles: what moves a list a little may still be a click, and where nothing moves
// along, even a hand that shakes hits its button.
constexpr float dragsFrom = 4, clicksWithin = 16, clicksOnPageWithin = 28, longWithin = 5;
constexpr double longAfter = 0.5, tooltipAfter = 1;
// So near to his last tap he taps on; on one button his finger may wander further.
constexpr float onePlace = 72, oneButton = 150;

/// Calls `f` with each component of an object that hears touches. Any of them may destroy the object.
template <class F> static void tell(Handle<Object> object, F f) {
    for (std::size_t i = 0; object && i < object->components().size(); ++i)
        if (auto c = object->components()[i].get(); c->enabled())
            if (auto touchable = dynamic_cast<UITouchable*>(c)) guarded([&] { f(*touchable); });
}

Pointer& Pointer::of(const Component& c) {
    if (World* world = c.object()->world())
        if (auto pointer = world->root().get<Pointer>()) return *pointer;
    throw Gone();
}

void Pointer::onCreate() {
    frames().arrivals.subscribe(this, [this] { begin(); });
}

void Pointer::begin() {
    _began = _moved = _lifted = _hasLetGo = false;
    auto events = std::exchange(_events, {});
    for (auto e = events.begin(); e != events.end(); ++e) {
        // What that has begun may cover this place by the next frame. In this one the position is where it let go.
        if (_hasLetGo && (e->isPress || e->to)) {
            _events.insert(_events.begin(), std::make_move_iterator(e), std::make_move_iterator(events.end()));
            break;
        }
        guarded([&] {
            if (!e->to) return e->act();
            if (!_held) _mouse = true; // fingers only move while they touch
            moveTo(*e->to);
        });
    }
    wait();
}

// ---- what happens

void Pointer::then(Function<void()> act) { _events.push_back({std::move(act), {}}); }

void Pointer::press(Vec2 at) {
    then([this, at] { moveTo(at), goDown(); });
    _events.back().isPress = true;
}
void Pointer::move(Vec2 to) {
    // A mouse tells far more often than there are frames.
    if (!_events.empty() && _events.back().to)
        _events.back().to = to;
    else
        _events.push_back({{}, to});
}
void Pointer::release() {
    then([this] { letGo(true); });
}
void Pointer::cancel() {
    then([this] { letGo(false); });
}
void Pointer::scroll(float lines) {
    then([this, lines] {
        tell(_hovered, [&](auto& t) { t.onScroll(lines); });
        auto* list = listAt(_position);
        if (!list) list = mainList();
        if (list) list->wheel(lines);
    });
}
void Pointer::scrollSideways(float lines) {
    then([this, lines] {
        if (auto* list = listAt(_position); list && list->axes() == UIScrollView::Axes::Horizontal) list->wheel(lines);
    });
}
void Pointer::turn(float lines) {
    then([this, lines] {
        if (typing) return;
        auto* list = listAt(_position);
        if (!list || list->axes() == UIScrollView::Axes::Horizontal) list = mainList();
        if (list) list->wheel(lines);
    });
}
void Pointer::key(Key key, bool shift) {
    then([this, key, shift] {
        if (key == Key::Escape && !typing) return back.next();
        tell(_selected, [&](auto& t) { t.onKey(key, shift); });
    });
    constexpr float all = 1e5f; // lines: more than any list has
    if (key == Key::Up || key == Key::Down) turn(key == Key::Up ? 1 : -1);
    if (key == Key::Home || key == Key::End) turn(key == Key::Home ? all : -all);
}
void Pointer::type(std::string text) {
    then([this, text = std::move(text)] { tell(_selected, [&](auto& t) { t.onText(text); }); });
}
void Pointer::compose(std::string text, int caret, int converting) {
    then([this, text = std::move(text), caret, converting] {
        tell(_selected, [&](auto& t) { t.onComposition(text, caret, converting); });
    });
}

// ---- what is touched

static bool isVisible(const UIPanel& p) { return p.enabled() && p.alpha() > 0.001f; }

std::vector<Object*> Pointer::objectsAt(Vec2 at) const {
    struct Hit {
        const UIPanel* panel;
        int depth;
        float distance;
        Object* object;
    };
    std::vector<Hit> hits;
    auto look = [&](auto& self, Object& o, const Affine& place, UIPanel* panel) -> void {
        UITouchArea* area = nullptr;
        for (auto& c : o.components()) {
            if (auto own = c->panel()) panel = own;
            if (&c->type() == &classOf<UITouchArea>()) area = static_cast<UITouchArea*>(c.get());
        }
        if (area && area->enabled() && panel && isVisible(*panel)) {
            if (auto met = panel->meet(place, at); met && area->box().contains(met.place) && panel->shows(at))
                hits.push_back({panel, area->depth(), met.distance, &o});
        }
        for (auto& child : o.children())
            if (child->active()) self(self, *child, place * Affine::of(*child), panel);
    };
    Object& root = object()->world()->root();
    look(look, root, Affine::of(root), nullptr);
    std::reverse(hits.begin(), hits.end()); // of equals the last in the tree lies above
    std::ranges::stable_sort(hits, [](const Hit& a, const Hit& b) {
        if (a.panel != b.panel) return b.panel->liesBelow(*a.panel);
        return a.depth != b.depth ? a.depth > b.depth : a.distance < b.distance;
    });
    std::vector<Object*> objects;
    for (auto& h : hits) objects.push_back(h.object);
    return objects;
}

static Object* top(const std::vector<Object*>& all) { return all.empty() ? nullptr : all.front(); }

/// The lists that are shown and can be moved.
static std::vector<UIScrollView*> shownLists(Object& object) {
    std::vector<UIScrollView*> found;
    auto look = [&](auto& self, Object& o) -> void {
        if (auto list = o.get<UIScrollView>(); list && list->enabled()) found.push_back(list);
        for (auto& child : o.children())
            if (child->active()) self(self, *child);
    };
    look(look, object);
    return found;
}

UIScrollView* Pointer::listAt(Vec2 at) const {
    const Object* met = top(objectsAt(at));
    const auto bound = met ? met->get<UIDragScrollView>() : nullptr;
    UIScrollView* found = bound && bound->view() ? bound->view() : met ? met->above<UIScrollView>() : nullptr;
    // Between a list's rows, and in a text, nothing can be touched: it is met where its panel lies above what can.
    const UIPanel* above = met ? met->above<UIPanel>() : nullptr;
    for (auto list : shownLists(object()->world()->root())) {
        const auto panel = list->get<UIPanel>();
        if (!panel || panel->clipSize().x <= 0 || !isVisible(*panel) || !panel->shows(at)) continue;
        if (!above || above->liesBelow(*panel)) above = panel, found = list;
    }
    return found;
}

UIScrollView* Pointer::mainList() const {
    UIScrollView* found = nullptr;
    float most = 0;
    for (auto list : shownLists(object()->world()->root())) {
        const auto panel = list->get<UIPanel>();
        if (!panel || list->axes() == UIScrollView::Axes::Horizontal) continue;
        const float area = panel->clipSize().x * panel->clipSize().y;
        const Vec2 middle = panel->clipOffset();
        if (area > most && listAt(Affine::ofTree(*list->object())(middle.x, middle.y).xy()) == list)
            most = area, found = list;
    }
    return found;
}

void Pointer::hover(Object* now) {
    if (_hovered.get() == now) return;
    Handle<Object> before = std::exchange(_hovered, now);
    if (_drags) {
        tell(before, [&](auto& t) {
            if (_pressed) t.onDragOut(*_pressed);
        });
        tell(_hovered, [&](auto& t) {
            if (_pressed) t.onDragOver(*_pressed);
        });
    } else if (!_held) {
        tell(std::exchange(_over, now), [](auto& t) { t.onHover(false); });
        tell(_over, [](auto& t) { t.onHover(true); });
    }
}

void Pointer::moveTo(Vec2 to) {
    Vec2 step = to - _position;
    if (step == Vec2{}) return;
    _position = to, _moved = true;
    if (!_held) _since = frames().unscaledTime;
    if (std::exchange(_tooltip, false)) tell(_hovered, [](auto& t) { t.onTooltip(false); });
    if (_held) drag(step);
    if (_held || _mouse) hover(top(objectsAt(to)));
}

int Pointer::depthAt(Vec2 at) const {
    const Vec2 half = Screen::page * 0.5f;
    const Object* met = top(objectsAt({std::clamp(at.x, -half.x, half.x), std::clamp(at.y, -half.y, half.y)}));
    const auto* panel = met ? met->above<UIPanel>() : nullptr;
    return panel ? panel->depth() : 0;
}

/// His taps, if one more came down there now, on that object.
Taps Pointer::tapsAt(Vec2 at, const Object* there) const {
    const float far = (at - _start).length();
    const Object* before = far <= oneButton ? top(objectsAt(_start)) : nullptr;
    const bool wasButton = before && before->get<UIButton>(), isOnOneButton = wasButton && there == before;
    // Who taps beside a button that he has clicked, and that still lies there, has left it.
    const bool hasLeft = wasButton && !isOnOneButton && before == _lastClicked.get();
    Taps taps = _taps;
    taps.add(isOnOneButton || (far <= onePlace && !hasLeft), there ? there->above<UIReadable>() : nullptr,
             object()->world()->frames.unscaledTime);
    return taps;
}

/// The second half of a double click never means what the first has uncovered.
bool Pointer::isUncovered(Vec2 at, const Object* there) const {
    const double since = object()->world()->frames.unscaledTime - _clicked;
    return _buttonAt && there != _lastClicked.get() && since <= DoubleClick::within &&
           (at - *_buttonAt).length() <= DoubleClick::slips;
}

bool Pointer::tapsOn(Vec2 at) const {
    const Object* there = top(objectsAt(at));
    return !tapsAt(at, there).areMeant() || isUncovered(at, there);
}

/// A button that he hasn't read looks off as long as he taps on: so he sees why it does nothing, and when it will.
static Routine sleeps(Handle<UIButton> button, Handle<Pointer> pointer, Vec2 at) {
    if (!button || button->state() == UIButton::State::Disabled) co_return;
    button->setState(UIButton::State::Disabled);
    co_await until([=] { return !button || !pointer->tapsOn(at); });
    if (button && button->enabled()) button->setState(UIButton::State::Normal);
}

void Pointer::goDown() {
    if (_held) letGo(false);
    _pressed = _hovered = top(objectsAt(_position));
    _taps = tapsAt(_position, _pressed.get());
    _isMeant = _taps.areMeant() && !isUncovered(_position, _pressed.get());
    _held = _began = _clicks = true, _drags = _long = false;
    _start = _position, _since = frames().unscaledTime;
    _depth = depthAt(_position);
    _lists.clear(), _list = nullptr;
    bool keeps = _carries = false;
    tell(_pressed, [&](auto& t) { keeps |= t.keepsDrags(), _carries |= t.isCarried(); });
    if (_pressed && !keeps) {
        auto bound = _pressed->get<UIDragScrollView>();
        for (Object* o = _pressed.get(); o; o = o->parent())
            if (auto list = o->get<UIScrollView>()) _lists.push_back(list);
        if (bound && bound->view()) _lists.insert(_lists.begin(), bound->view());
    }
    if (auto list = keeps ? nullptr : listAt(_position);
        list && std::ranges::find(_lists, list, &Handle<UIScrollView>::get) == _lists.end())
        _lists.insert(_lists.begin(), list);
    bool stops = false;
    for (auto& list : _lists) stops |= list->grab();
    tell(_pressed, [](auto& t) { t.onPress(true); });
    if (stops) cancelClick(); // it stopped a list that was moving, and does no more
}

void Pointer::cancelClick() {
    if (std::exchange(_clicks, false)) tell(_pressed, [](auto& t) { t.onClickLost(); });
}

void Pointer::drag(Vec2 step) {
    Vec2 way = _position - _start;
    float far = way.length();
    if (far > longWithin) _long = true;
    if (!_drags && far <= (_carries ? clicksOnPageWithin : dragsFrom)) return;
    const bool starts = !std::exchange(_drags, true);
    if (starts) step = way, _hovered = _pressed; // what it has reached by now hears of it, too
    for (auto& list : _lists)                    // a swipe may begin with a tremble to the side
        if (!_list && list && list->moves(way)) _list = list;
    if (far > (_list ? clicksWithin : clicksOnPageWithin)) cancelClick();
    if (starts) tell(_pressed, [](auto& t) { t.onDragStart(); });
    if (_list) _list->drag(step);
    tell(_pressed, [&](auto& t) { t.onDrag(step); });
}

void Pointer::letGo(bool counts) {
    if (!_held) return;
    _held = false, _lifted = counts, _hasLetGo = true;
    if (!_clicks && _list) // he has seen what he moved: his taps begin with that
        _taps.add(false, _list->object()->above<UIReadable>(), _since);
    _taps.lift(frames().unscaledTime);
    Handle<Object> pressed = _pressed, below = top(objectsAt(_position));
    bool drags = std::exchange(_drags, false);
    for (auto& list : _lists)
        if (list) list->letGo(!_clicks);
    if (drags) {
        tell(below, [&](auto& t) {
            if (pressed) t.onDragOut(*pressed);
        });
        tell(pressed, [](auto& t) { t.onDragEnd(); });
    }
    tell(pressed, [](auto& t) { t.onPress(false); });
    _pressed = nullptr;
    if (!counts) return;
    if (_clicks && !_isMeant && pressed) run(sleeps(pressed->get<UIButton>(), this, _start));
    if (_clicks && _isMeant && pressed == below) {
        select(pressed.get());
        bool twice = pressed && pressed == _lastClicked && frames().unscaledTime - _clicked <= DoubleClick::within;
        _lastClicked = pressed, _clicked = twice ? -1 : frames().unscaledTime;
        _buttonAt.reset();
        if (pressed && pressed->get<UIButton>()) _buttonAt = _start;
        const Handle<UIClickWatcher> watcher = pressed ? get<UIClickWatcher>() : nullptr;
        if (watcher) watcher->clicking.next(pressed);
        tell(pressed, [](auto& t) { t.onClick(); });
        if (watcher) watcher->handled.next();
        if (twice) tell(pressed, [](auto& t) { t.onDoubleClick(); });
    } else if (drags && pressed)
        tell(below, [&](auto& t) {
            if (pressed) t.onDrop(*pressed);
        });
}

void Pointer::select(Object* object) {
    if (_selected.get() == object) return;
    Handle<Object> before = std::exchange(_selected, object);
    tell(before, [](auto& t) { t.onSelect(false); });
    tell(_selected, [](auto& t) { t.onSelect(true); });
}

void Pointer::wait() {
    double rested = frames().unscaledTime - _since;
    if (_held && !_long && rested >= longAfter) {
        _long = true;
        tell(_pressed, [this](auto& t) {
            if (t.onLongPress()) cancelClick();
        });
    }
    if (_mouse && !_held && !_tooltip && _hovered && rested >= tooltipAfter) {
        _tooltip = true;
        tell(_hovered, [](auto& t) { t.onTooltip(true); });
    }
}

} // namespace engine
