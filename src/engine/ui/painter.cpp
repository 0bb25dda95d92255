#include "engine/ui/painter.hpp"
#include "engine/ui/canvas.hpp"
#include <algorithm>

namespace engine {

void Painter::quad(const Vec3 (&corner)[4], const Texture* t, float u, float v, float du, float dv, Color c, bool glyph,
                   bool adds, bool opaque) {
    int n = _corners.size() / 4;
    Batch* b = _batches.empty() ? nullptr : &_batches.back();
    if (!b || (!glyph && b->texture && b->texture != t) || opaque != b->opaque || b->count >= 256)
        b = &_batches.emplace_back(Batch{glyph ? (b ? b->texture : nullptr) : t, n, 0, opaque, 1e9, 1e9, -1e9, -1e9});
    if (!glyph) b->texture = t;
    ++b->count;
    float a = c.a * _alpha;
    auto byte = [](float x) { return std::uint8_t(std::lround(std::clamp(x, 0.f, 1.f) * 255)); };
    Vertex x{};
    x.r = byte(c.r * a), x.g = byte(c.g * a), x.b = byte(c.b * a), x.a = adds ? 0 : byte(a), x.glyph = glyph ? 255 : 0;
    for (int i = 0; i < 4; ++i) {
        auto& p = corner[i];
        x.x = p.x, x.y = p.y, x.z = p.z;
        x.u = std::lround(std::max(0.f, u + (i & 1 ? du : 0))), x.v = std::lround(std::max(0.f, v + (i & 2 ? dv : 0)));
        _corners.push_back(x);
        b->left = std::min(b->left, p.x), b->right = std::max(b->right, p.x), b->low = std::min(b->low, p.y),
        b->top = std::max(b->top, p.y);
    }
}

void Painter::picture(const Picture& p, Rect r, Color c, const float* slice, bool adds) {
    // The rim: one clear pixel more on each side makes the edge soft at any turn.
    float rim = p.rim ? 1 : 0;
    auto one = [&](float x0, float x1, float y0, float y1, float u0, float u1, float v0, float v1) {
        if (x1 <= x0 || y1 <= y0) return;
        Vec3 q[] = {_at(x0, y1), _at(x1, y1), _at(x0, y0), _at(x1, y0)};
        quad(q, p.texture, p.u + u0, p.v + v0, u1 - u0, v1 - v0, c, false, adds, p.opaque && c.a * _alpha >= 1);
    };
    if (p.opaque &&
        !slice) { // a place runs on past the page: its first and last row go on to the edge of a taller screen
        float more = std::max(0.f, Canvas::now->renderer.height / Canvas::now->unit - r.h) / 2;
        one(r.x, r.x + r.w, r.y + r.h, r.y + r.h + more, 0, p.du, 0, 0),
            one(r.x, r.x + r.w, r.y - more, r.y, 0, p.du, p.dv, p.dv);
    }
    if (!slice) {
        float ex = rim * r.w / p.du, ey = rim * r.h / p.dv;
        one(r.x - ex, r.x + r.w + ex, r.y - ey, r.y + r.h + ey, -rim, p.du + rim, -rim, p.dv + rim);
        return;
    }
    float e = rim / p.scale;
    float xs[] = {r.x - e, r.x + slice[0], r.x + r.w - slice[1], r.x + r.w + e},
          us[] = {-rim, slice[0] * p.scale, p.du - slice[1] * p.scale, p.du + rim};
    float ys[] = {r.y + r.h + e, r.y + r.h - slice[2], r.y + slice[3], r.y - e},
          vs[] = {-rim, slice[2] * p.scale, p.dv - slice[3] * p.scale, p.dv + rim};
    for (int j = 0; j < 3; ++j)
        for (int i = 0; i < 3; ++i) one(xs[i], xs[i + 1], ys[j + 1], ys[j], us[i], us[i + 1], vs[j], vs[j + 1]);
}

void Painter::text(const TextBlock& block, float x, float y, float size, Color colour, float edge, Color edgeColour) {
    float px = size * _pixels, unit = 1 / _pixels;
    bool snap = _flat && _at.x.y == 0 && _at.x.x > 0;
    // All edges first: a sign's edge must not lie on its neighbour.
    for (int pass = edge > 0 ? 0 : 1; pass < 2; ++pass)
        for (auto& s : block.signs) {
            float gx = x + s.x, gy = y - s.y;
            int phase = 0;
            Vec3 pen = _at(gx, gy);
            if (snap) {
                float fx = std::floor(pen.x * 4 + .5f) / 4;
                phase = int((fx - std::floor(fx)) * 4), pen.x = std::floor(fx), pen.y = std::round(pen.y);
            }
            const Glyph* g = _fonts->glyph(s.font, s.glyph, px, pass ? 0 : edge / 2 * _pixels, phase);
            if (!g) {
                _full = true;
                return;
            }
            if (!g->width) continue;
            Color c = pass
                          ? (s.colour.a < 0 ? colour : Color{s.colour.r, s.colour.g, s.colour.b, s.colour.a * colour.a})
                          : edgeColour;
            if (!pass) c.a *= colour.a;
            if (snap) {
                float l = pen.x + g->left, t = pen.y + g->top, r = l + g->width, b = t - g->height;
                quad({{l, t, pen.z}, {r, t, pen.z}, {l, b, pen.z}, {r, b, pen.z}}, &_fonts->texture(), g->u, g->v,
                     g->width, g->height, c, true, false, false);
            } else { // turned, or seen by the camera: with a clear pixel round it
                float l = gx + (g->left - 1) * unit, t = gy + (g->top + 1) * unit, r = l + (g->width + 2) * unit,
                      b = t - (g->height + 2) * unit;
                quad({_at(l, t), _at(r, t), _at(l, b), _at(r, b)}, &_fonts->texture(), g->u - 1, g->v - 1, g->width + 2,
                     g->height + 2, c, true, false, false);
            }
        }
}

} // namespace engine
