#include "engine/ui/scroll_view.hpp"
#include "engine/ui/bounds.hpp"
#include "engine/ui/panel.hpp"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(UIScrollView)

// Motion comes from these: how fast it slows down, how hard its ends and targets draw it, when it rests.
constexpr float slowing = 3, pull = 14, restingSpeed = 8, restingDistance = 0.4f;
constexpr float wheelStep = 70;
// A list that is slower seems to rest: what he taps there is what he sees.
constexpr float creepingSpeed = 50;

void UIScrollView::describe(Describe<UIScrollView> d) {
    d.field("axes", &UIScrollView::_axes).field("momentum", &UIScrollView::_momentum);
    d.field("contentPivot", &UIScrollView::_pivot).field("dragsAlways", &UIScrollView::_dragsAlways);
    d.field("viewSize", &UIScrollView::_viewSize);
    d.field("verticalBar", &UIScrollView::_verticalBar).field("horizontalBar", &UIScrollView::_horizontalBar);
}

UIPanel& UIScrollView::clipper() const {
    if (auto panel = get<UIPanel>()) return *panel;
    throw Gone();
}
Vec2 UIScrollView::position() const { return object()->position().xy(); }

// ---- what there is to see

void UIScrollView::findRange() {
    auto content = widgetBounds(*object());
    Vec2 size = clipper().clipSize().x > 0 ? clipper().clipSize() : _viewSize, middle = clipper().clipOffset(),
         soft = clipper().softness(), at = position();
    auto find = [&](Axis& axis, float at, float view, float viewSize, float first, float length, float pivot) {
        axis.least = -INFINITY, axis.most = INFINITY, axis.seen = 1;
        if (!_bounded || !content) return;
        view -= viewSize / 2;
        axis.seen = std::min(1.f, viewSize / length);
        axis.least = at + view + viewSize - first - length, axis.most = at + view - first;
        if (length <= viewSize) axis.least = axis.most = std::lerp(axis.most, axis.least, pivot);
    };
    find(_x, at.x, middle.x, size.x - soft.x * 2, content ? content->x : 0, content ? content->width : 0, _pivot.x);
    find(_y, at.y, middle.y, size.y - soft.y * 2, content ? content->y : 0, content ? content->height : 0, _pivot.y);
}

void UIScrollView::moveBy(Vec2 by) {
    if (by == Vec2{}) return;
    object()->setPosition(object()->position() + Vec3{by.x, by.y, 0});
    clipper().setClip(clipper().clipSize(), clipper().clipOffset() - by);
    moved.next();
}

void UIScrollView::resetPosition() {
    findRange();
    _motion.end(), _x.target = _y.target = {}, _x.speed = _y.speed = 0;
    Vec2 at = position(), to = at;
    // The pivot's end of the content lies at that end of the clip.
    if (_axes != Axes::Vertical && std::isfinite(_x.least)) to.x = std::lerp(_x.most, _x.least, _pivot.x);
    if (_axes != Axes::Horizontal && std::isfinite(_y.least)) to.y = std::lerp(_y.most, _y.least, _pivot.y);
    moveBy(to - at);
    showBars();
}

void UIScrollView::startAt(Vec2 place) {
    _placed = true;
    _first.end();
    moveBy(place - position());
    restrict();
    showBars();
}

void UIScrollView::restrict(bool atOnce) {
    findRange();
    Vec2 at = position(), to = at;
    if (_axes != Axes::Vertical) to.x = std::clamp(at.x, _x.least, _x.most);
    if (_axes != Axes::Horizontal) to.y = std::clamp(at.y, _y.least, _y.most);
    if (atOnce)
        moveBy(to - at);
    else if (to != at)
        glideTo(to);
}

// ---- the finger

bool UIScrollView::moves(Vec2 way) {
    bool across = std::abs(way.x) > std::abs(way.y);
    if (!enabled() || _axes == (across ? Axes::Vertical : Axes::Horizontal)) return false;
    return _dragsAlways || (across ? _x : _y).least != (across ? _x : _y).most;
}

bool UIScrollView::grab() {
    if (!enabled()) return false;
    findRange();
    const bool stops = _motion && Vec2{_x.speed, _y.speed}.length() > creepingSpeed;
    _held = true, _dragged = bool(_motion); // what was on its way goes on from here
    _x.target = _y.target = {}, _x.speed = _y.speed = 0;
    _last = position();
    go();
    return stops;
}

void UIScrollView::drag(Vec2 step) {
    if (!_held) return;
    _dragged = true;
    Vec2 at = position();
    // Beyond its ends it follows with half the way.
    if (_axes == Axes::Vertical)
        step.x = 0;
    else if (at.x + step.x < _x.least || at.x + step.x > _x.most)
        step.x /= 2;
    if (_axes == Axes::Horizontal)
        step.y = 0;
    else if (at.y + step.y < _y.least || at.y + step.y > _y.most)
        step.y /= 2;
    moveBy(step);
}

void UIScrollView::letGo(bool glides) {
    if (!std::exchange(_held, false)) return;
    if (!glides) _x.speed = _y.speed = 0;
    if (_dragged) released.next({_x.speed, _y.speed});
    if (_momentum <= 0) _x.speed = _y.speed = 0;
}

void UIScrollView::wheel(float lines) {
    if (!enabled()) return;
    if (wheeled.heard()) return wheeled.next(lines);
    findRange();
    Vec2 to{_x.target.value_or(position().x), _y.target.value_or(position().y)};
    if (_axes == Axes::Horizontal)
        to.x = std::clamp(to.x + lines * wheelStep, _x.least, _x.most);
    else
        to.y = std::clamp(to.y - lines * wheelStep, _y.least, _y.most);
    glideTo(to);
}

// ---- its own motion

void UIScrollView::glideTo(Vec2 to) {
    _x.target = to.x, _y.target = to.y;
    go();
}

void UIScrollView::go() {
    if (!_motion) _motion = object()->world()->motion.subscribe(this, [this](double seconds) { step(seconds); });
}

/// True when it rests.
bool UIScrollView::step(Axis& axis, float& at, float seconds) const {
    float to = axis.target ? *axis.target : std::clamp(at, axis.least, axis.most);
    if (axis.target || to != at) { // drawn there without swinging over
        float away = at - to, k = axis.speed + pull * away, e = std::exp(-pull * seconds);
        at = to + (away + k * seconds) * e;
        axis.speed = (axis.speed - pull * k * seconds) * e;
        if (std::abs(at - to) > restingDistance || std::abs(axis.speed) > restingSpeed * pull) return false;
        at = to, axis.speed = 0;
        return true;
    }
    float k = slowing * 35 / std::max(_momentum, 1.f), e = std::exp(-k * seconds);
    at += axis.speed * (1 - e) / k;
    axis.speed *= e;
    if (std::abs(axis.speed) > restingSpeed) return false;
    axis.speed = 0;
    return true;
}

void UIScrollView::step(double time) {
    float seconds = float(time);
    Vec2 at = position();
    if (_held) {
        if (seconds <= 0) return;
        _x.speed = std::lerp((at.x - _last.x) / seconds, _x.speed, 0.3f);
        _y.speed = std::lerp((at.y - _last.y) / seconds, _y.speed, 0.3f);
        _last = at;
        return;
    }
    Vec2 to = at;
    bool rests = true;
    if (_axes != Axes::Vertical || _x.target) rests &= step(_x, to.x, seconds);
    if (_axes != Axes::Horizontal || _y.target) rests &= step(_y, to.y, seconds);
    moveBy(to - at);
    if (!rests) return;
    _motion.end(), _x.target = _y.target = {};
    settled.next();
}

// ---- bars

void UIScrollView::setBars(UISlider* vertical, UISlider* horizontal) {
    _verticalBar = vertical, _horizontalBar = horizontal;
    onDisable(), onEnable();
}

void UIScrollView::onCreate() { object()->getOrAdd<UIPanel>(); }

void UIScrollView::onEnable() {
    if (!_verticalBar && !_horizontalBar) return;
    _following = std::make_unique<Scope>(this);
    for (auto& bar : {_verticalBar, _horizontalBar})
        if (bar) bar->changed.subscribe(_following.get(), [this] { followBars(); });
    object()->world()->layout.subscribe(_following.get(), [this] {
        if (object()->stale()) showBars();
    });
}
void UIScrollView::onStart() { // when its content has been placed
    if (_placed) return;
    _first = object()->world()->layout.subscribe(this, [this] { _first.end(), resetPosition(); });
}
void UIScrollView::onDisable() { _following = {}; }

void UIScrollView::showBars() {
    if (!_held && !_motion) findRange();
    auto show = [](const Handle<UISlider>& bar, const Axis& axis, float scrolled) {
        if (!bar) return;
        bool roams = axis.least < axis.most && std::isfinite(axis.least);
        bar->setSeen(roams ? axis.seen : 1);
        if (roams) bar->setValue(scrolled / (axis.most - axis.least));
    };
    show(_verticalBar, _y, position().y - _y.least);
    show(_horizontalBar, _x, _x.most - position().x);
}

void UIScrollView::followBars() {
    findRange();
    Vec2 at = position(), to = at;
    if (_verticalBar && _y.least < _y.most) to.y = std::lerp(_y.least, _y.most, _verticalBar->value());
    if (_horizontalBar && _x.least < _x.most) to.x = std::lerp(_x.most, _x.least, _horizontalBar->value());
    _motion.end();
    moveBy(to - at);
}

} // namespace engine
