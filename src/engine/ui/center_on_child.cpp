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

void UICenterOnChild::follow(Vec2 speed) {
    Object* next = nearest(speed * foresight);
    if (next && next == _centered.get() && _threshold > 0) {
        Vec2 moved = away(*next);
        // The neighbour on the side from which the content came.
        if (moved.length() >= _threshold) {
            float longest = INFINITY;
            for (auto& child : object()->children()) {
                Vec2 d = away(*child);
                float side = d.dot(moved), distance = d.length();
                if (child->active() && side < 0 && distance < longest) longest = distance, next = child.get();
            }
        }
    }
    centerOn(next);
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
