#include "engine/ui/panel.hpp"
#include "engine/draw/screen.hpp"
#include "engine/ui/canvas.hpp"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(UIPanel)

void UIPanel::describe(Describe<UIPanel> d) {
    d.field("opaque", &UIPanel::_opaque).field("depth", &UIPanel::_depth).field("alpha", &UIPanel::_alpha);
    d.field("clipSize", &UIPanel::_clipSize).field("clipOffset", &UIPanel::_clipOffset);
    d.field("softness", &UIPanel::_softness).field("mask", &UIPanel::_mask);
}

void UIPanel::onWritten() { object()->_moved = true, object()->tell(); }

void UIPanel::onDestroy() {
    if (_canvas) std::erase(_canvas->_panels, this), std::erase(_canvas->_shown, this);
}

static int level(const Object* object) { return object->parent() ? level(object->parent()) + 1 : 0; }

/// Does `a` come first in the tree? A parent comes before its children.
static bool earlier(const Object* a, const Object* b) {
    const int deeper = level(a) - level(b);
    for (int i = 0; i < deeper; ++i) a = a->parent();
    for (int i = 0; i > deeper; --i) b = b->parent();
    if (a == b) return deeper < 0;
    while (a->parent() != b->parent()) a = a->parent(), b = b->parent();
    auto& all = a->parent()->children();
    return std::ranges::find_if(all, [&](auto& one) { return one.get() == a || one.get() == b; })->get() == a;
}

bool UIPanel::liesBelow(const UIPanel& other) const {
    return _depth != other._depth ? _depth < other._depth : earlier(object(), other.object());
}

Ray::Hit UIPanel::meet(const Affine& place, Vec2 page) const {
    if (place.x.cross(place.y).z == 0) return {}; // shrunk to nothing
    return {1, place.back(page)};
}

static UIPanel* panelAbove(const UIPanel& panel) {
    Object* parent = panel.object()->parent();
    return parent ? parent->above<UIPanel>() : nullptr;
}

bool UIPanel::shows(Vec2 page) const {
    if (_clipSize.x > 0) {
        Vec2 at = Affine::ofTree(*object()).back(page);
        if (std::abs(at.x - _clipOffset.x) * 2 > _clipSize.x || std::abs(at.y - _clipOffset.y) * 2 > _clipSize.y)
            return false;
    }
    auto above = panelAbove(*this);
    return !above || above->shows(page);
}

// ---- painting

void UIPanel::collect(const Object& object, const Affine& at, float alpha, std::vector<Item>& items) const {
    float below = alpha;
    for (auto& component : object.components())
        if (auto widget = component->widget(); widget && widget->enabled())
            items.push_back({widget, at, alpha, 0, int(items.size())}), below *= widget->alpha();
    for (auto& child : object.children()) {
        auto& own = child->components();
        if (child->active() && std::none_of(own.begin(), own.end(), [](auto& c) { return c->panel(); }))
            collect(*child, at * Affine::of(*child), below, items);
    }
}

/// The lowest first: by depth, then the farthest, then in the tree's order.
void UIPanel::sort(std::vector<Item>& items) {
    auto lower = [](const Item& a, const Item& b) {
        if (a.widget->depth() != b.widget->depth()) return a.widget->depth() < b.widget->depth();
        return a.distance != b.distance ? a.distance > b.distance : a.order < b.order;
    };
    if (std::is_sorted(items.begin(), items.end(), lower)) return;
    std::sort(items.begin(), items.end(), lower);
    // What lies in one plane is equally far, but for the last digits.
    auto alike = [](const Item& a, const Item& b) {
        return a.widget->depth() == b.widget->depth() && a.distance - b.distance <= std::abs(a.distance) * 1e-5f;
    };
    for (auto from = items.begin(), to = from; from != items.end(); from = to) {
        for (++to; to != items.end() && alike(to[-1], *to);) ++to;
        if (to - from > 1) std::sort(from, to, [](auto& a, auto& b) { return a.order < b.order; });
    }
}

bool UIPanel::isStale(const Screen& screen) {
    float now = pixels(screen);
    bool rests = now == _lastPixels || !_paintedPixels;
    _lastPixels = now;
    if (now <= 0) return false; // it is too small to see
    if (now != _paintedPixels) {
        if (rests)
            _paintedPixels = now, _stale = true;
        else // while its size moves, what was painted is stretched: look again in the next frame
            object()->_moved = true, object()->tell();
    }
    return _stale;
}

void UIPanel::paint(Painter& painter, GlyphSheet& glyphs, const Screen& screen) {
    static std::vector<Item> items;
    items.clear();
    Affine plane;
    if (flat()) plane.x.x = plane.y.y = plane.z.z = _paintedPixels;
    if (enabled()) collect(*object(), plane, 1, items);
    // The camera is asked once for all widgets: its view's w is a place's distance, and sizes shrink with that.
    float pixelsAtOne = 1;
    if (!flat()) {
        const Affine tree = Affine::ofTree(*object());
        const Matrix seen = view(screen, 1);
        const Vec3 away{seen.m[3], seen.m[7], seen.m[11]};
        for (auto& item : items) item.distance = away.dot(item.at.at) + seen.m[15];
        pixelsAtOne = pixelsAt(tree.at, screen) * distance(tree.at) * tree.scale();
    }
    sort(items);
    painter.begin(glyphs, screen, flat());
    for (auto& item : items) {
        float pixels = flat() ? 1 : pixelsAtOne / item.distance;
        painter.turnTo(item.at, item.alpha, pixels * item.at.scale());
        item.widget->draw(painter);
        if (painter.failed()) return;
    }
    _sheet.take(painter);
    _stale = false;
}

// ---- the way to the screen

float UIPanel::pixels(const Screen& screen) const { return Affine::ofTree(*object()).scale() * screen.unit(); }

Matrix UIPanel::view(const Screen& screen, float painted) const {
    Affine a = Affine::ofTree(*object());
    float k = screen.unit() / painted, width = screen.width(), height = screen.height();
    float x = width / 2 + a.at.x * screen.unit(), y = height / 2 + a.at.y * screen.unit();
    bool upright = a.x.y == 0 && std::abs(a.x.x * k - 1) < 1e-4f;
    if (upright) x = std::round(x), y = std::round(y); // whole pixels keep text crisp while it scrolls
    k *= 2;
    return {{a.x.x * k / width, a.x.y * k / height, 0, 0, a.y.x * k / width, a.y.y * k / height, 0, 0, 0, 0, 0, 0,
             x * 2 / width - 1, y * 2 / height - 1, 0, 1}};
}

Clip UIPanel::clip(const Screen& screen) const {
    Affine a = Affine::ofTree(*object());
    float unit = screen.unit(), sx = std::abs(a.x.x) * unit, sy = std::abs(a.y.y) * unit;
    float x = screen.width() / 2.f + (a.at.x + _clipOffset.x * a.x.x) * unit;
    float y = screen.height() / 2.f + (a.at.y + _clipOffset.y * a.y.y) * unit;
    float w = _clipSize.x * sx / 2, h = _clipSize.y * sy / 2;
    Clip::Sides box{x - w, y - h, x + w, y + h},
        soft{_softness.x * sx, _softness.y * sy, _softness.x * sx, _softness.y * sy};
    return {box, soft, _mask.get(), box};
}

void UIPanel::place(const Screen& screen) {
    Clip clip;
    bool clips = false;
    float alpha = 1;
    _sheet.fader = nullptr, _sheet.alpha = 1;
    for (const Object* o = object(); o; o = o->parent())
        for (auto& component : o->components()) {
            auto panel = component->panel();
            auto widget = o == object() ? nullptr : component->widget(); // its own are painted as faded as they are
            float fades = panel ? panel->_alpha : widget && widget->enabled() ? widget->alpha() : 1;
            if (fades < 1) alpha *= fades, _sheet.fader = o, _sheet.alpha = fades;
            if (!panel || panel->_clipSize.x <= 0) continue;
            if (clips)
                clip.narrow(panel->clip(screen));
            else
                clip = panel->clip(screen), clips = true;
        }
    // One that fades within what fades goes by itself.
    if (alpha != _sheet.alpha) _sheet.fader = object(), _sheet.alpha = alpha;
    _sheet.place(view(screen, _paintedPixels), clips ? &clip : nullptr, screen.width(), screen.height());
}

} // namespace engine
