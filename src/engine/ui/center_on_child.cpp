#include "engine/ui/center_on_child.hpp"
#include "engine/affine.hpp"
#include "engine/ui/arranger.hpp"
#include "engine/ui/panel.hpp"
#include <cmath>

namespace engine {

COMPONENT(UICenterOnChild)

/// How much of a flick's speed counts as way, in seconds.
constexpr float foresight = 0.2f;

void UICenterOnChild::describe(Describe<UICenterOnChild> d) {
    d.field("nextPageThreshold", &UICenterOnChild::_threshold);
    d.field("centered", &UICenterOnChild::centered).field("finished", &UICenterOnChild::finished);
}

UIScrollView* UICenterOnChild::view() const { return object()->above<UIScrollView>(); }

void UICenterOnChild::onStart() {
    auto v = view();
    if (!v) return;
    v->setBounded(false);
    v->released.subscribe(this, [this](Vec2 speed) { follow(speed); });
    v->wheeled.subscribe(this, [this](float lines) { turn(lines); });
    v->settled.subscribe(this, [this] {
        if (std::exchange(_arriving, false)) finished.tell(*this);
    });
    if (!_centered) recenter(true);
}

Vec2 UICenterOnChild::away(const Object& child) const {
    auto v = view();
    const Affine at = Affine::within(child, *v->object());
    Vec2 middle = v->get<UIPanel>()->clipOffset();
    auto axes = v->axes();
    return {axes == UIScrollView::Axes::Vertical ? 0 : at.at.x - middle.x,
            axes == UIScrollView::Axes::Horizontal ? 0 : at.at.y - middle.y};
}

Object* UICenterOnChild::nearest(Vec2 shift) const {
    Object* best = nullptr;
    float least = INFINITY;
    for (auto& child : object()->children()) {
        if (!child->active()) continue;
        float distance = (away(*child) + shift).length();
        if (distance < least) least = distance, best = child.get();
    }
    return best;
}

/// Its neighbour on that side, or none.
Object* UICenterOnChild::beside(const Object& child, Vec2 side) const {
    Object* best = nullptr;
    float least = INFINITY;
    for (auto& other : object()->children()) {
        const Vec2 way = away(*other) - away(child);
        if (other->active() && way.dot(side) > 0 && way.length() < least) least = way.length(), best = other.get();
    }
    return best;
}

void UICenterOnChild::follow(Vec2 speed) {
    Object* next = nearest(speed * foresight);
    if (next && next == _centered.get() && _threshold > 0)
        if (const Vec2 moved = away(*next); moved.length() >= _threshold)
            if (auto neighbour = beside(*next, -moved)) next = neighbour; // from where the content came
    centerOn(next);
}

/// A touchpad tells parts of a line: together they lead as far as a wheel.
void UICenterOnChild::turn(float lines) {
    auto v = view();
    const Object* from = _centered ? _centered.get() : nearest({});
    _turned += lines;
    if (!v || !from || std::abs(_turned) < 1) return;
    const float way = std::exchange(_turned, 0) > 0 ? 1 : -1;
    const Vec2 step = v->axes() == UIScrollView::Axes::Vertical ? Vec2{0, -way} : Vec2{way, 0};
    v->moveBy(step); // so that of two on a strip without end the other comes round to this side
    if (auto next = beside(*from, -step))
        centerOn(next);
    else
        v->moveBy(-step);
}

void UICenterOnChild::recenter(bool atOnce) { centerOn(nearest({}), atOnce); }

void UICenterOnChild::centerOn(Object* child, bool atOnce) {
    auto v = view();
    if (!child || !v) return;
    _centered = child;
    Vec2 d = away(*child);
    if (atOnce)
        v->moveBy(-d);
    else
        v->glideTo(v->object()->position().xy() - d), _arriving = true;
    centered.tell(*this);
    if (atOnce) finished.tell(*this);
}

} // namespace engine
