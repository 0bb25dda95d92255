#include "engine/ui/canvas.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/panel.hpp"
#include <algorithm>

namespace engine {

Canvas* Canvas::now = nullptr;

Canvas::Canvas(World& w, Renderer& r, Pictures& p, Fonts& f, float height)
    : world(w), renderer(r), pictures(p), fonts(f), height(height),
      unit(std::min(r.height / height, r.width / (height * 640 / 1136 - 1))) {
    now = this;
}
Canvas::~Canvas() { now = nullptr; }

void Canvas::settle(Object& o, UIPanel* panel) {
    if (!o._stale) return;
    o._stale = false;
    UIPanel* own = nullptr;
    for (auto& c : o._components)
        if (auto p = c->panel()) own = p;
    if ((o._changed || (o._moved && !own)) && (own || panel)) (own ? own : panel)->_dirty = true;
    o._changed = o._moved = false;
    for (auto& child : o._children)
        if (child->active()) settle(*child, own ? own : panel);
}

void Canvas::draw() {
    bool still = !world.root()._stale;
    settle(world.root(), nullptr);
    if (resort)
        std::stable_sort(panels.begin(), panels.end(), [](auto a, auto b) { return a->depth < b->depth; }),
            resort = false;
    for (int tries = 0; !still && tries < 8; ++tries) {
        int round = fonts.round;
        for (auto p : panels) {
            if (!p->object()->activeInTree()) continue;
            float scale;
            p->matrix(scale);
            // While its size moves, its text is stretched; when that rests, it is drawn anew.
            if (scale != p->_made && (scale == p->_last || !p->_made))
                p->_made = scale, p->_dirty = true;
            else if (scale != p->_made)
                p->object()->_moved = true, p->object()->tell();
            p->_last = scale;
            if (p->_dirty) p->build(), ++built;
            if (fonts.round != round) break;
        }
        if (fonts.round == round) break;
        for (auto p : panels) p->_dirty = true; // the glyphs have moved
    }
    if (!still) fonts.upload();
    renderer.begin({0, 0, 0, 1});
    for (auto p : panels)
        if (p->object()->activeInTree()) p->show(renderer);
    renderer.end();
}

Object* Canvas::pick(float x, float y) {
    for (auto p = panels.rbegin(); p != panels.rend(); ++p) {
        Object* found = nullptr;
        auto look = [&](auto& self, Object& o, Affine at) -> void {
            if (auto b = o.get<UIButton>();
                b && std::abs(x - at.at.x) * 2 < b->size.x * at.x.x && std::abs(y - at.at.y) * 2 < b->size.y * at.y.y)
                found = &o;
            for (auto& c : o.children())
                if (c->active() && !c->get<UIPanel>()) self(self, *c, at * Affine::place(*c));
        };
        look(look, *(*p)->object(), (*p)->world());
        if (found) return found;
    }
    return nullptr;
}

} // namespace engine
