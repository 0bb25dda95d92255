#include "engine/ui/painter.hpp"
#include "engine/draw/glyph_sheet.hpp"
#include "engine/draw/text_layout.hpp"
#include <algorithm>
#include <cmath>

namespace engine {

namespace {
/// A batch that a clip leaves out isn't sent at all: so they don't grow too large.
constexpr int batchQuads = 256;

std::uint8_t toByte(float share) { return std::uint8_t(std::clamp(share, 0.f, 1.f) * 255 + 0.5f); }
} // namespace

void Painter::begin(GlyphSheet& glyphs, bool flat, float beyond) {
    _glyphs = &glyphs, _flat = flat, _beyond = beyond, _failed = false;
    _corners.clear(), _batches.clear();
}

void Painter::turnTo(const Affine& at, float alpha, float pixels) { _at = at, _alpha = alpha, _pixels = pixels; }

void Painter::quad(const Vec3 (&corner)[4], const Part& part, const Ink& ink) {
    Batch* batch = _batches.empty() ? nullptr : &_batches.back();
    bool joins = batch && batch->count < batchQuads && batch->blend == ink.blend &&
                 (!ink.texture || !batch->texture || ink.texture == batch->texture);
    if (!joins)
        batch = &_batches.emplace_back(Batch{nullptr, ink.blend, int(_corners.size()) / 4, 0, 1e9, 1e9, -1e9, -1e9});
    if (ink.texture) batch->texture = ink.texture;
    ++batch->count;

    float alpha = ink.color.a * _alpha;
    Vertex v{};
    v.r = toByte(ink.color.r * alpha), v.g = toByte(ink.color.g * alpha), v.b = toByte(ink.color.b * alpha);
    v.a = ink.adds ? 0 : toByte(alpha), v.kind = ink.kind;
    for (int i = 0; i < 4; ++i) {
        auto [x, y, z] = corner[i];
        v.x = x, v.y = y, v.z = z;
        v.u = i & 1 ? part.right : part.left, v.v = i & 2 ? part.foot : part.top;
        _corners.push_back(v);
        batch->left = std::min(batch->left, x), batch->right = std::max(batch->right, x);
        batch->foot = std::min(batch->foot, y), batch->top = std::max(batch->top, y);
    }
}

void Painter::quad(const Part& place, const Part& part, const Ink& ink) {
    auto [left, top, right, foot] = place;
    if (right <= left || top <= foot) return;
    quad({_at(left, top), _at(right, top), _at(left, foot), _at(right, foot)}, part, ink);
}

void Painter::fill(Rect r, Color color) {
    quad({r.x, r.top(), r.right(), r.y}, {}, {nullptr, color, Blend::Over, false, Vertex::plain});
}

void Painter::texture(const Texture& texture, Rect pixels, Rect r, Color color, Blend blend, bool adds) {
    quad({r.x, r.top(), r.right(), r.y}, {pixels.x, pixels.y, pixels.right(), pixels.top()},
         {&texture, color, blend, adds, Vertex::picture});
}

void Painter::picture(const Picture& p, Rect r, Color color, Blend blend, bool adds) {
    if (!p.texture) return fill(r, color);
    bool solid = p.solid && blend == Blend::Over && !adds && color.a * _alpha >= 1;
    Ink ink{p.texture, color, solid ? Blend::Solid : blend, adds, Vertex::picture};
    // One clear pixel more on each side makes the edge soft at any turn.
    float rim = p.rim ? 1 : 0;
    float left = p.left - rim, top = p.top - rim, right = p.left + p.width + rim, foot = p.top + p.height + rim;

    if (p.slice[0] + p.slice[1] + p.slice[2] + p.slice[3] == 0) {
        Vec2 size = p.size();
        float kx = r.width / size.x, ky = r.height / size.y, ex = rim / p.scale * kx, ey = rim / p.scale * ky;
        quad({r.x + p.cut[0] * kx - ex, r.top() - p.cut[2] * ky + ey, r.right() - p.cut[1] * kx + ex,
              r.y + p.cut[3] * ky - ey},
             {left, top, right, foot}, ink);
        if (p.solid && _beyond > 0) { // its first and last row go on to the edge of a taller screen
            quad({r.x, r.top() + _beyond, r.right(), r.top()}, {left, top, right, top}, ink);
            quad({r.x, r.y, r.right(), r.y - _beyond}, {left, foot, right, foot}, ink);
        }
        return;
    }
    // Slices that don't fit side by side shrink together.
    float kx = std::min(1.f, r.width / (p.slice[0] + p.slice[1])),
          ky = std::min(1.f, r.height / (p.slice[2] + p.slice[3]));
    float e = rim / p.scale;
    float x[] = {r.x - e, r.x + p.slice[0] * kx, r.right() - p.slice[1] * kx, r.right() + e};
    float y[] = {r.top() + e, r.top() - p.slice[2] * ky, r.y + p.slice[3] * ky, r.y - e};
    float u[] = {left, p.left + p.slice[0] * p.scale, p.left + p.width - p.slice[1] * p.scale, right};
    float v[] = {top, p.top + p.slice[2] * p.scale, p.top + p.height - p.slice[3] * p.scale, foot};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            quad({x[column], y[row], x[column + 1], y[row + 1]}, {u[column], v[row], u[column + 1], v[row + 1]}, ink);
}

void Painter::text(const TextBlock& block, Vec2 pen, float size, Color color, float outlineWidth, Color outline) {
    // Upright text stands on whole pixels, its pens on quarters.
    bool upright = _flat && _at.x.y == 0 && _at.x.x > 0;
    float unit = 1 / _pixels;
    auto sign = [&](const TextBlock::Sign& sign, float edge, Color signColor) {
        float x = pen.x + sign.x, y = pen.y - sign.y;
        Vec3 place = _at(x, y);
        int quarter = 0;
        if (upright) {
            float snapped = std::floor(place.x * 4 + .5f) / 4;
            quarter = int((snapped - std::floor(snapped)) * 4);
            place.x = std::floor(snapped), place.y = std::round(place.y);
        }
        const Glyph* g = _glyphs->find({sign.font, sign.glyph, size * _pixels, edge * _pixels, quarter});
        if (!g) return void(_failed = true);
        if (!g->width) return;
        Ink ink{nullptr, signColor, Blend::Over, false, Vertex::glyph};
        float u = g->u, v = g->v, w = g->width, h = g->height;
        if (upright) {
            float l = place.x + g->left, t = place.y + g->top, z = place.z;
            quad({{l, t, z}, {l + w, t, z}, {l, t - h, z}, {l + w, t - h, z}}, {u, v, u + w, v + h}, ink);
        } else { // with a clear pixel round it
            float l = x + (g->left - 1) * unit, t = y + (g->top + 1) * unit;
            quad({l, t, l + (w + 2) * unit, t - (h + 2) * unit}, {u - 1, v - 1, u + w + 1, v + h + 1}, ink);
        }
    };
    // All outlines first: a sign's own must not lie on its neighbour.
    if (outlineWidth > 0)
        for (auto& s : block.signs) sign(s, outlineWidth / 2, outline.withAlpha(outline.a * color.a));
    for (auto& s : block.signs) {
        Color own = s.color ? block.colors[s.color].withAlpha(block.colors[s.color].a * color.a) : color;
        sign(s, 0, own);
        if (s.underlined) fill({pen.x + s.x, pen.y - s.y - size * 0.16f, s.advance, size * 0.07f}, own);
    }
}

} // namespace engine
