#include "engine/ui/bounds.hpp"
#include "engine/affine.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/widget.hpp"
#include <algorithm>
#include <cmath>

namespace engine {

static void add(std::optional<Rect>& all, const Rect& box, const Affine& at) {
    for (float x : {box.x, box.right()})
        for (float y : {box.y, box.top()}) {
            Vec3 p = at(x, y);
            if (!all) all = Rect{p.x, p.y, 0, 0};
            float right = std::max(all->right(), p.x), top = std::max(all->top(), p.y);
            all->x = std::min(all->x, p.x), all->y = std::min(all->y, p.y);
            all->width = right - all->x, all->height = top - all->y;
        }
}

/// What is turning takes the room that it takes upright: else an ornament would move the ends of its list.
static Affine placeOf(const Object& object) {
    if (std::fmod(object.rotation().z, 90.f) == 0) return Affine::of(object);
    const Vec3 size = object.scale();
    return {{size.x, 0, 0}, {0, size.y, 0}, {0, 0, size.z}, object.position()};
}

static void collect(const Object& object, const Affine& at, std::optional<Rect>& all) {
    for (auto& c : object.components())
        if (auto w = c->widget(); w && w->size().x > 0) add(all, w->box(), at);
    for (auto& child : object.children()) {
        if (!child->active()) continue;
        // What a panel clips takes no more room than its clip.
        if (auto panel = child->get<UIPanel>(); panel && panel->clipSize().x > 0) {
            Vec2 size = panel->clipSize(), offset = panel->clipOffset();
            add(all, {offset.x - size.x / 2, offset.y - size.y / 2, size.x, size.y}, at * Affine::of(*child));
        } else
            collect(*child, at * placeOf(*child), all);
    }
}

std::optional<Rect> widgetBounds(const Object& object) {
    std::optional<Rect> all;
    collect(object, {}, all);
    return all;
}

std::optional<Rect> widgetBounds(const Object& object, const Object& from) {
    std::optional<Rect> all;
    collect(object, Affine::within(object, from), all);
    return all;
}

} // namespace engine
