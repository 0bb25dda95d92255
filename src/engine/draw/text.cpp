#include "engine/draw/text.hpp"
#include <cstring>
#include <ft2build.h>
#include <stdexcept>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

namespace engine {

char32_t nextChar(std::string_view& s) {
    unsigned char c = s[0];
    int n = c < 0x80 ? 1 : c < 0xe0 ? 2 : c < 0xf0 ? 3 : 4;
    if (c < 0x80 || s.size() < std::size_t(n)) return s.remove_prefix(1), c < 0x80 ? c : 0xfffd;
    char32_t r = c & (0xff >> (n + 1));
    for (int i = 1; i < n; ++i) r = r << 6 | (s[i] & 0x3f);
    return s.remove_prefix(n), r;
}

struct Fonts::Impl {
    FT_Library library;
    FT_Stroker stroker;
    struct Font {
        std::string file;
        FT_Face face;
        float em;
    };
    std::vector<Font> fonts;
    struct Found {
        unsigned short font, glyph;
        float advance; ///< in sizes
    };
    struct Chain {
        std::vector<int> fonts;
        std::unordered_map<char32_t, Found> found;
    };
    std::unordered_map<std::string, Chain> chains;
    std::unordered_map<std::uint64_t, Glyph> glyphs;
    Shelves shelves{0, 0};
    std::vector<std::uint8_t> pixels;
    int side = 1024, dirtyTop = 1 << 20, dirtyEnd = 0, fullSince = -1;

    const Found& find(Chain& chain, char32_t c) {
        if (auto it = chain.found.find(c); it != chain.found.end()) return it->second;
        Found f{0, 0, 1};
        for (int n : chain.fonts)
            if (unsigned g = FT_Get_Char_Index(fonts[n].face, c)) {
                f.font = n, f.glyph = g;
                break;
            }
        if (!f.glyph) f.font = chain.fonts.front();
        auto& font = fonts[f.font];
        if (!FT_Load_Glyph(font.face, f.glyph, FT_LOAD_NO_SCALE))
            f.advance = font.face->glyph->metrics.horiAdvance / font.em;
        return chain.found[c] = f;
    }
};

Fonts::Fonts(Renderer& r) : _(new Impl), _renderer(r) {
    FT_Init_FreeType(&_->library), FT_Stroker_New(_->library, &_->stroker);
    _->shelves = {_->side, _->side};
    _->pixels.resize(_->side * _->side);
    _texture.reset(new Texture(_->side, _->side, Texture::Coverage, _->pixels.data(), false));
    r.glyphs = _texture.get();
}
Fonts::~Fonts() { FT_Stroker_Done(_->stroker), FT_Done_FreeType(_->library); }

void Fonts::chain(const std::string& name, std::vector<std::pair<std::string, int>> files) {
    auto& chain = _->chains[name];
    for (auto& [file, index] : files) {
        std::string key = file + "#" + std::to_string(index);
        std::size_t n = 0;
        while (n < _->fonts.size() && _->fonts[n].file != key) ++n;
        if (n == _->fonts.size()) {
            FT_Face face;
            if (FT_New_Face(_->library, file.c_str(), index, &face)) throw std::runtime_error(file + ": not a font");
            _->fonts.push_back({key, face, float(face->units_per_EM)});
        }
        chain.fonts.push_back(n);
    }
}

static bool isIn(char32_t c, std::u32string_view set) { return set.find(c) != set.npos; }
/// May no line begin with it?
static bool notFirst(char32_t c) {
    return isIn(c, U"、。，．,.・：；:;？！?!゛゜´｀¨ヽヾゝゞ々ー—‐）)〕］]｝}〉》」』】〙〗”’％%"
                   U"‰℃ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ…‥〜～♪★☆");
}
/// May no line end with it?
static bool notLast(char32_t c) { return isIn(c, U"（(〔［[｛{〈《「『【〘〖“‘￥$＋#＃№"); }
static bool isLatin(char32_t c) { return (c > 0x20 && c < 0x250) || c == 0x2019; }

static int hex(char c) {
    return c >= '0' && c <= '9' ? c - '0' : (c | 32) >= 'a' && (c | 32) <= 'f' ? (c | 32) - 'a' + 10 : -1;
}

/// "[rrggbb]", "[rrggbbaa]" and "[-]"; anything else in brackets is text.
static bool markUp(std::string_view& s, std::vector<Color>& colours) {
    auto end = s.find(']');
    if (s[0] != '[' || end == s.npos || end > 9) return false;
    auto w = s.substr(1, end - 1);
    if (w == "-") {
        if (!colours.empty()) colours.pop_back();
    } else if (w.size() == 6 || w.size() == 8) {
        float v[4] = {0, 0, 0, 1};
        for (std::size_t i = 0; i < w.size(); i += 2) {
            if (hex(w[i]) < 0 || hex(w[i + 1]) < 0) return false;
            v[i / 2] = (hex(w[i]) * 16 + hex(w[i + 1])) / 255.f;
        }
        colours.push_back({v[0], v[1], v[2], v[3]});
    } else
        return false;
    return s.remove_prefix(end + 1), true;
}

void Fonts::layOut(std::string_view s, const TextStyle& style, TextBlock& out) {
    out.signs.clear(), out.width = 0, out.lines = 0;
    auto it = _->chains.find(style.face);
    if (it == _->chains.end()) return;
    static std::vector<Color> colours;
    colours.clear();
    const float size = style.size;
    float x = 0, breakX = 0;
    std::size_t lineStart = 0, breakAt = 0; // signs
    char32_t last = 0;
    auto endLine = [&](std::size_t end, float width) {
        float shift = style.align == Align::Left ? 0 : style.align == Align::Middle ? -width / 2 : -width;
        for (std::size_t i = lineStart; i < end; ++i)
            out.signs[i].x += shift, out.signs[i].y = (out.lines * style.leading + .88f) * size;
        out.width = std::max(out.width, width), ++out.lines, lineStart = end;
    };
    while (!s.empty()) {
        if (!style.plain && s[0] == '[' && markUp(s, colours)) continue;
        char32_t c = nextChar(s);
        if (c == '\n') {
            endLine(out.signs.size(), x);
            x = 0, last = 0, breakAt = lineStart;
            continue;
        }
        bool blank = c == ' ' || c == U'\u3000';
        if (last && !notFirst(c) && !notLast(last) && !blank && !(isLatin(last) && isLatin(c)))
            breakAt = out.signs.size(), breakX = x;
        auto& f = _->find(it->second, c);
        float advance = f.advance * size;
        if (style.width > 0 && x + advance > style.width + .01f && !blank && out.signs.size() > lineStart) {
            if (breakAt <= lineStart) breakAt = out.signs.size(), breakX = x; // nowhere better: through the word
            float from = breakX, width = breakX;
            std::size_t at = breakAt;
            endLine(at, width);
            for (std::size_t i = at; i < out.signs.size(); ++i) out.signs[i].x -= from;
            x -= from;
        }
        if (!blank) out.signs.push_back({f.font, f.glyph, x, 0, colours.empty() ? Color{1, 1, 1, -1} : colours.back()});
        x += advance, last = c;
    }
    endLine(out.signs.size(), x);
    out.height = ((out.lines - 1) * style.leading + 1) * size;
}

const Glyph* Fonts::glyph(unsigned font, unsigned index, float px, float edge, int phase) {
    unsigned p = std::lround(px * 16), e = std::lround(edge * 16);
    std::uint64_t key = std::uint64_t(font) << 58 | std::uint64_t(index) << 42 | std::uint64_t(p & 0xffff) << 20 |
                        std::uint64_t(e & 0xfff) << 4 | phase;
    if (auto it = _->glyphs.find(key); it != _->glyphs.end()) return &it->second;
    FT_Face face = _->fonts[font].face;
    FT_Set_Char_Size(face, p * 4, 0, 72, 72);
    Glyph g{};
    FT_Glyph shape;
    if (!FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) && !FT_Get_Glyph(face->glyph, &shape)) {
        if (font >= 1 && _->fonts[font].file.find("Noto") != std::string::npos) // bold beside extra bold
            FT_Outline_Embolden(&reinterpret_cast<FT_OutlineGlyph>(shape)->outline, p * 4 / 36),
                FT_Outline_Translate(&reinterpret_cast<FT_OutlineGlyph>(shape)->outline, -(int(p) * 2 / 36),
                                     -(int(p) * 2 / 36));
        if (e) {
            FT_Stroker_Set(_->stroker, e * 4, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
            FT_Glyph_Stroke(&shape, _->stroker,
                            true); // both sides: the outer border alone leaves holes in narrow signs
        }
        FT_Vector shift{phase * 16, 0};
        FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, &shift, true);
        auto b = reinterpret_cast<FT_BitmapGlyph>(shape);
        g.left = b->left, g.top = b->top, g.width = b->bitmap.width, g.height = b->bitmap.rows;
        int x = 0, y = 0;
        if (g.width && !_->shelves.place(g.width + 2, g.height + 2, x, y)) {
            // Full: begin anew with what is still shown. When even that doesn't fit, take a larger texture.
            FT_Done_Glyph(shape);
            int most = 4096;
            if (_->fullSince == round && _->side >= most)
                return &(_->glyphs[key] = Glyph{}); // more than a screen can show: left out
            if (_->fullSince == round && _->side < most) {
                _->side *= 2;
                _->pixels.assign(std::size_t(_->side) * _->side, 0);
                _texture.reset(new Texture(_->side, _->side, Texture::Coverage, nullptr, false));
                _renderer.glyphs = _texture.get();
            }
            std::fill(_->pixels.begin(), _->pixels.end(), 0);
            _->shelves = {_->side, _->side}, _->glyphs.clear();
            _->dirtyTop = 0, _->dirtyEnd = _->side;
            _->fullSince = ++round;
            return nullptr;
        }
        g.u = x + 1, g.v = y + 1;
        for (int r = 0; r < g.height; ++r)
            std::memcpy(&_->pixels[std::size_t(g.v + r) * _->side + g.u], b->bitmap.buffer + r * b->bitmap.pitch,
                        g.width);
        if (g.width)
            _->dirtyTop = std::min(_->dirtyTop, y),
            _->dirtyEnd = std::max(_->dirtyEnd, std::min(_->side, y + g.height + 2));
        FT_Done_Glyph(shape);
    }
    ++made;
    return &(_->glyphs[key] = g);
}

void Fonts::upload() {
    _->fullSince = -1; // all fitted: the next time, room can be made again
    if (_->dirtyTop >= _->dirtyEnd) return;
    _texture->write(0, _->dirtyTop, _->side, _->dirtyEnd - _->dirtyTop, &_->pixels[std::size_t(_->dirtyTop) * _->side]);
    _->dirtyTop = 1 << 20, _->dirtyEnd = 0, ++uploads;
}

} // namespace engine
