#include "engine/ui/painter.hpp"
#include "engine/draw/glyph_sheet.hpp"
#include "engine/draw/screen.hpp"
#include "engine/draw/texture.hpp"
#include <algorithm>
#include <cmath>
#include <span>

namespace engine {

/// A batch that lies outside a clip isn't sent at all: so they don't grow too large.
constexpr int batchQuads = 256;

/// More than a panel mostly has: to grow there step by step would touch as much memory again.
constexpr int mostCorners = 4 * 4096;

void Painter::begin(GlyphSheet& glyphs, const Screen& screen, bool flat) {
    _glyphs = &glyphs, _flat = flat, _failed = false;
    _beyond = (screen.pageSize().y - Screen::page.y) / 2;
    _corners.clear(), _batches.clear();
    _corners.reserve(mostCorners);
}

void Painter::turnTo(const Affine& at, float alpha, float pixels) { _at = at, _alpha = alpha, _pixels = pixels; }

Painter::Kind Painter::of(const Texture& texture, Blend blend) {
    return {&texture, blend, false, Vertex::picture, 1.f / texture.width(), 1.f / texture.height()};
}

Vertex Painter::corner(Vec3 place, float u, float v, Color color, const Kind& kind) const {
    auto byte = [](float share) { return std::uint8_t(std::clamp(share, 0.f, 1.f) * 255 + 0.5f); };
    float a = color.a * _alpha;
    return {place.x,
            place.y,
            place.z,
            u * kind.du,
            v * kind.dv,
            byte(color.r * a),
            byte(color.g * a),
            byte(color.b * a),
            kind.blend == Blend::Add ? std::uint8_t(0) : byte(a),
            kind.pixel,
            {}};
}

/// Along this side, does a pixel of the screen show more than 1.4 of the texture's? Up to there the renderer's bias has
/// it take the largest size alone.
bool Painter::isSmall(const Vertex& from, const Vertex& to, const Kind& kind) const {
    const float share = kind.texture->share(), u = (to.u - from.u) / kind.du * share,
                v = (to.v - from.v) / kind.dv * share, x = to.x - from.x, y = to.y - from.y;
    return !_flat || kind.face || u * u + v * v > 1.96f * (x * x + y * y);
}

void Painter::add(const Vertex (&corners)[4], const Kind& kind) {
    // Light that is added has no alpha, and goes with what covers.
    Blend blend = kind.blend == Blend::Add ? Blend::Over : kind.blend;
    const Batch own{kind.texture, blend, kind.solid, kind.face, false, false, int(_corners.size()) / 4, 0,
                    1e9,          1e9,   -1e9,       -1e9};
    if (_batches.empty() || _batches.back().count == batchQuads || !_batches.back().goesWith(own))
        _batches.push_back(own);
    Batch* batch = &_batches.back();
    if (kind.texture) batch->texture = kind.texture;
    batch->signs |= kind.pixel == Vertex::glyph;
    batch->small |= kind.texture && (isSmall(corners[0], corners[1], kind) || isSmall(corners[0], corners[2], kind));
    ++batch->count;
    for (auto& v : corners) {
        batch->left = std::min(batch->left, v.x), batch->right = std::max(batch->right, v.x);
        batch->foot = std::min(batch->foot, v.y), batch->top = std::max(batch->top, v.y);
    }
    _corners.insert(_corners.end(), corners, corners + 4);
}

void Painter::box(const Box& p, const Box& uv, Color color, const Kind& kind) {
    if (p.right <= p.left || p.top <= p.foot) return;
    Vertex v = corner(_at(p.left, p.top), uv.left, uv.top, color, kind);
    Vertex all[] = {v, v, v, v};
    auto put = [&](int i, float x, float y, float u, float w) {
        Vec3 at = _at(x, y);
        all[i].x = at.x, all[i].y = at.y, all[i].z = at.z, all[i].u = u * kind.du, all[i].v = w * kind.dv;
    };
    put(1, p.right, p.top, uv.right, uv.top);
    put(2, p.left, p.foot, uv.left, uv.foot), put(3, p.right, p.foot, uv.right, uv.foot);
    add(all, kind);
}

void Painter::fill(Rect r, Color color) { box({r.x, r.top(), r.right(), r.y}, {}, color, Kind{}); }

void Painter::quad(const Texture* texture, const Corner (&corners)[4], Blend blend) {
    Kind kind = texture ? of(*texture, blend) : Kind{nullptr, blend};
    Vertex all[4];
    for (int i = 0; i < 4; ++i) {
        auto& c = corners[i];
        all[i] = corner(_at(c.place), c.u, c.v, c.color, kind);
    }
    add(all, kind);
}

void Painter::face(const Texture* texture, const Corner (&corners)[3], Blend blend) {
    Kind kind = texture ? of(*texture, blend) : Kind{nullptr, blend};
    kind.face = true;
    auto put = [&](const Corner& c) { return corner(_at(c.place), c.u, c.v, c.color, kind); };
    const Vertex last = put(corners[2]);
    add({put(corners[0]), put(corners[1]), last, last}, kind); // a quad whose second half is empty
}

void Painter::picture(const Picture& p, Rect r, const Ink& ink) {
    Kind kind = of(*p.texture, ink.blend);
    // One clear pixel more on each side makes the edge soft at any turn.
    float rim = p.rim ? 1 : 0, edge = rim / p.scale;
    Box all{p.left - rim, p.top - rim, p.left + p.width + rim, p.top + p.height + rim};
    auto& [left, right, top, foot] = p.slice;
    if (left + right + top + foot == 0) {
        Vec2 size = p.size();
        float kx = r.width / size.x, ky = r.height / size.y;
        return box({r.x + (p.cut[0] - edge) * kx, r.top() - (p.cut[2] - edge) * ky, r.right() - (p.cut[1] - edge) * kx,
                    r.y + (p.cut[3] - edge) * ky},
                   all, ink.color, kind);
    }
    // Slices that don't fit side by side shrink together.
    float kx = left + right > r.width ? r.width / (left + right) : 1;
    float ky = top + foot > r.height ? r.height / (top + foot) : 1;
    float x[] = {r.x - edge, r.x + left * kx, r.right() - right * kx, r.right() + edge};
    float y[] = {r.top() + edge, r.top() - top * ky, r.y + foot * ky, r.y - edge};
    float u[] = {all.left, p.left + left * p.scale, p.left + p.width - right * p.scale, all.right};
    float v[] = {all.top, p.top + top * p.scale, p.top + p.height - foot * p.scale, all.foot};
    for (int j = 0; j < 3; ++j)
        for (int i = 0; i < 3; ++i)
            box({x[i], y[j], x[i + 1], y[j + 1]}, {u[i], v[j], u[i + 1], v[j + 1]}, ink.color, kind);
}

void Painter::texture(const Texture& texture, Rect uv, Rect r, const Ink& ink) {
    if (uv.width <= 0 || uv.height <= 0) return;
    float width = texture.width(), height = texture.height();
    bool solid = texture.solid() && ink.blend == Blend::Over && ink.color.a * _alpha >= 1;
    Kind kind = of(texture, ink.blend);
    kind.solid = solid;
    // One box for each time that the texture is begun anew.
    for (float j = std::floor(uv.y); j < uv.top(); ++j)
        for (float i = std::floor(uv.x); i < uv.right(); ++i) {
            float left = std::max(uv.x, i), right = std::min(uv.right(), i + 1);
            float foot = std::max(uv.y, j), top = std::min(uv.top(), j + 1);
            auto x = [&](float u) { return r.x + (u - uv.x) / uv.width * r.width; };
            auto y = [&](float v) { return r.y + (v - uv.y) / uv.height * r.height; };
            box({x(left), y(top), x(right), y(foot)},
                {(left - i) * width, (1 - top + j) * height, (right - i) * width, (1 - foot + j) * height}, ink.color,
                kind);
        }
    const bool fillsPage = texture.solid() && ink.blend == Blend::Over && r.height > Screen::page.y - 0.5f;
    if (fillsPage && _flat && _beyond > 0) { // its first and last row go on
        box({r.x, r.top() + _beyond, r.right(), r.top()}, {0, 0, width, 0}, ink.color, kind);
        box({r.x, r.y, r.right(), r.y - _beyond}, {0, height, width, height}, ink.color, kind);
    }
}

/// From 0 to 1, as the eye has it: pure red is darker than it is vivid.
static float lightness(Color c) { return 0.2126f * c.r * c.r + 0.7152f * c.g * c.g + 0.0722f * c.b * c.b; }

/// Is this a text of ink? It stands on paper.
static bool isInk(const Painter::TextLook& look) {
    const Color line = look.outline.withAlpha(look.outline.a * look.top.a);
    return look.top == line && look.foot == line;
}

/// Nearly as dark as a line of ink: both would run into a smear.
static bool isDark(Color c) { return lightness(c) < 0.3f; }

/// The line round a sign of this colour, in a light text. A dark word has a white one there.
static Color lineRound(Color sign, const Painter::TextLook& look) {
    const bool smears = lightness(look.outline) < 0.1f && isDark(sign);
    return (smears ? Color{1, 1, 1, look.outline.a} : look.outline).withAlpha(look.outline.a * look.top.a);
}

void Painter::text(const TextBlock& block, Vec2 pen, const TextLook& look, std::size_t firstSigns) {
    const auto signs = std::span(block.signs).first(std::min(firstSigns, block.signs.size()));
    auto colorOf = [&](const TextBlock::Sign& s) { return s.color ? block.colors[s.color] : look.top; };
    // All outlines first: a sign's own must not lie on its neighbour.
    if (look.outlineWidth > 0 && !isInk(look)) {
        for (auto& s : signs)
            if (const Color line = lineRound(colorOf(s), look); line.a > 0)
                sign(s, pen, look.size, look.outlineWidth / 2, line, line);
    } else if (look.outlineWidth > 0) {
        // A light word can't be read on paper: it has a plate of ink below it, with bitten corners.
        for (std::size_t i = 0, next; i < signs.size(); i = next) {
            auto& first = signs[i];
            for (next = i + 1; next < signs.size() && signs[next].color == first.color && signs[next].y == first.y;)
                ++next;
            if (!first.color || isDark(colorOf(first))) continue;
            // It keeps off the letters beside it, which are of ink as well.
            const auto isLetter = [&](std::size_t at) {
                return at < signs.size() && signs[at].y == first.y && !signs[at].blank;
            };
            const auto& last = signs[next - 1];
            const float bite = look.size / 8, left = pen.x + first.x - (isLetter(i - 1) ? 0 : bite);
            const float width = pen.x + last.x + last.advance + (isLetter(next) ? 0 : bite) - left;
            const float low = pen.y - first.y - look.size * 0.2f, height = look.size * 1.15f;
            fill({left + bite, low, width - 2 * bite, height}, look.top);
            fill({left, low + bite, bite, height - 2 * bite}, look.top);
            fill({left + width - bite, low + bite, bite, height - 2 * bite}, look.top);
        }
    }
    for (auto& s : signs) {
        Color top = look.top, foot = look.foot;
        if (s.color) top = foot = block.colors[s.color].withAlpha(block.colors[s.color].a * look.top.a);
        sign(s, pen, look.size, 0, top, foot);
        if (s.underlined) fill({pen.x + s.x, pen.y - s.y - look.size * 0.16f, s.advance, look.size * 0.07f}, foot);
    }
}

void Painter::sign(const TextBlock::Sign& s, Vec2 pen, float size, float edge, Color top, Color foot) {
    if (_failed) return;
    // Upright text stands on whole pixels, its pens on quarters.
    bool upright = _flat && _at.x.y == 0 && _at.x.x > 0;
    Vec2 from{pen.x + s.x, pen.y - s.y};
    Vec3 place = _at(from.x, from.y);
    int quarter = 0;
    if (upright) {
        float quarters = std::floor(place.x * 4 + 0.5f);
        place.x = std::floor(quarters / 4), place.y = std::round(place.y);
        quarter = int(quarters - place.x * 4);
    }
    const Glyph* glyph = _glyphs->find({s.font, s.glyph, size * _pixels, edge * _pixels, quarter});
    if (!glyph) return void(_failed = true);
    if (!glyph->width) return;

    // Pixel lies on pixel, or else a clear one round it makes the edge soft.
    int rim = upright ? 0 : 1, width = glyph->width + 2 * rim, height = glyph->height + 2 * rim;
    float left = glyph->left - rim, high = glyph->top + rim, unit = 1 / _pixels;
    float u = glyph->u - rim, v = glyph->v - rim, texel = 1.f / _glyphs->side();
    Kind ink{nullptr, Blend::Over, false, Vertex::glyph, texel, texel};
    auto put = [&](int right, int down) {
        float x = left + right, y = high - down;
        // The line's colours run from its upper edge, 0.88 sizes above the pen, to its lower one.
        Color color = top == foot ? top : mix(top, foot, std::clamp(0.88f - y * unit / size, 0.f, 1.f));
        Vec3 at = upright ? Vec3{place.x + x, place.y + y, place.z} : _at(from.x + x * unit, from.y + y * unit);
        return corner(at, u + right, v + down, color, ink);
    };
    add({put(0, 0), put(width, 0), put(0, height), put(width, height)}, ink);
}

} // namespace engine
