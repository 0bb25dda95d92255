#include "engine/ui/panel.hpp"
#include "engine/ui/canvas.hpp"
#include <algorithm>

namespace engine {

COMPONENT(UIPanel)

void UIPanel::describe(Describe<UIPanel> d) {
    d.field("depth", &UIPanel::depth)
        .field("alpha", &UIPanel::alpha)
        .field("clipSize", &UIPanel::clipSize)
        .field("clipOffset", &UIPanel::clipOffset);
    d.field("softness", &UIPanel::softness).field("mask", &UIPanel::mask);
}

void UIPanel::onCreate() {
    if (Canvas::now) Canvas::now->panels.push_back(this), Canvas::now->resort = true;
}
void UIPanel::onDestroy() {
    if (Canvas::now) std::erase(Canvas::now->panels, this);
}
void UIPanel::onWritten() {
    if (Canvas::now) Canvas::now->resort = true;
    object()->_moved = true, object()->tell();
}

Affine UIPanel::world() const {
    Affine a = Affine::place(*object());
    for (Object* o = object()->parent(); o; o = o->parent()) a = Affine::place(*o) * a;
    return a;
}

Matrix UIPanel::matrix(float& scale) {
    auto& c = *Canvas::now;
    Affine w = world();
    scale = std::hypot(w.x.x, w.x.y) * c.unit;
    float made = _made ? _made : scale, k = c.unit / made;
    float x = c.renderer.width / 2.f + w.at.x * c.unit, y = c.renderer.height / 2.f + w.at.y * c.unit;
    if (made == scale && w.x.y == 0)
        x = std::round(x), y = std::round(y); // whole pixels keep text crisp while it scrolls
    float sx = 2.f / c.renderer.width, sy = 2.f / c.renderer.height;
    return {{w.x.x * k * sx, w.x.y * k * sy, 0, 0, w.y.x * k * sx, w.y.y * k * sy, 0, 0, 0, 0, 0, 0, x * sx - 1,
             y * sy - 1, 0, 1}};
}

void UIPanel::collect(Object& o, const Affine& at, float alpha, bool top) {
    static std::vector<Item> all;
    if (top) all.clear();
    for (auto& c : o.components())
        if (auto w = c->widget(); w && c->enabled()) {
            alpha *= w->color.a;
            all.push_back({w, at, alpha, distance(at)});
        }
    for (auto& child : o.children()) {
        if (!child->active()) continue;
        bool own = false;
        for (auto& c : child->components()) own |= c->panel() != nullptr;
        if (!own) collect(*child, at * Affine::place(*child), alpha, false);
    }
    if (!top) return;
    std::stable_sort(all.begin(), all.end(), [](auto& a, auto& b) {
        return a.widget->depth != b.widget->depth ? a.widget->depth < b.widget->depth : a.far > b.far;
    });
    static Painter p;
    p._fonts = &Canvas::now->fonts, p._flat = flat(), p._full = false;
    p._corners.clear(), p._batches.clear();
    for (auto& i : all) {
        p._at = i.at;
        p._alpha = i.widget->color.a > 0 ? i.alpha / i.widget->color.a : 0; // its own alpha is in its colour
        p._pixels = pixelsAt(i.at) * std::hypot(i.at.x.x, i.at.x.y, i.at.x.z) / (flat() ? _made : 1);
        i.widget->draw(p);
        if (p._full) return;
    }
    _batches = p._batches;
    _mesh.write(p._corners);
    _dirty = false;
}

void UIPanel::build() {
    Affine base;
    if (flat()) base.x.x = base.y.y = base.z.z = _made;
    collect(*object(), base, 1, true);
}

void UIPanel::show(Renderer& r) {
    if (_batches.empty()) return;
    float scale;
    Matrix m = matrix(scale);
    float a = alpha;
    Clip clip;
    bool clips = false;
    for (Object* o = object(); o; o = o->parent())
        for (auto& c : o->components())
            if (auto p = c->panel()) {
                if (p != this) a *= p->alpha;
                if (p->clipSize.x <= 0) continue;
                Affine w = p->world();
                auto& v = *Canvas::now;
                float cx = r.width / 2.f + (w.at.x + p->clipOffset.x * w.x.x) * v.unit,
                      cy = r.height / 2.f + (w.at.y + p->clipOffset.y * w.y.y) * v.unit;
                float hx = p->clipSize.x * w.x.x * v.unit / 2, hy = p->clipSize.y * w.y.y * v.unit / 2;
                Clip n{cx - hx, cy - hy, cx + hx, cy + hy, {}};
                for (int i = 0; i < 4; ++i)
                    n.soft[i] = i % 2 ? p->softness.y * w.y.y * v.unit : p->softness.x * w.x.x * v.unit;
                if (auto mask = p->mask.empty() ? nullptr : v.pictures.find(p->mask)) {
                    n.mask = mask->texture; // the rectangle of its texture that holds the picture
                    float kx = 2 * hx / mask->du, ky = 2 * hy / mask->dv;
                    float w2 = mask->texture->width * kx, h2 = mask->texture->height * ky;
                    float l = n.left - mask->u * kx, t = n.top + mask->v * ky;
                    n.maskAt[0] = l, n.maskAt[1] = t - h2, n.maskAt[2] = w2, n.maskAt[3] = h2;
                }
                if (!clips)
                    clip = n, clips = true;
                else
                    clip.narrow(n);
            }
    if (a <= 0) return;
    // What lies outside the clip isn't even sent; neighbours that stay go out in one call.
    bool group = a < 1;
    if (group) r.beginGroup();
    const Painter::Batch* open = nullptr;
    int count = 0;
    auto flush = [&] {
        if (open)
            r.draw(_mesh, open->first, count, open->texture, m, 1, clips ? &clip : nullptr, open->opaque && !clips);
        open = nullptr;
    };
    for (auto& b : _batches) {
        if (flat() && clips) {
            auto screen = [&](float x, float y, int row) {
                return (m.m[row] * x + m.m[4 + row] * y + m.m[12 + row] + 1) / 2 * (row ? r.height : r.width);
            };
            if (screen(b.left, b.top, 1) < clip.low || screen(b.left, b.low, 1) > clip.top ||
                screen(b.right, b.low, 0) < clip.left || screen(b.left, b.low, 0) > clip.right) {
                flush();
                continue;
            }
        }
        if (open && (open->texture == b.texture || !b.texture) && open->opaque == b.opaque)
            count += b.count;
        else
            flush(), open = &b, count = b.count;
    }
    flush();
    if (group) r.endGroup(a);
}

} // namespace engine
