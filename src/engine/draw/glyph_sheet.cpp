#include "engine/draw/glyph_sheet.hpp"
#include "engine/draw/gl.hpp"
#include <cmath>
#include <cstring>

namespace engine {

constexpr int firstSide = 2048, largestSide = 4096;

GlyphSheet::GlyphSheet() { clear(firstSide); }

GlyphSheet::~GlyphSheet() {
    if (_texture) glDeleteTextures(1, &_texture.id);
}

void GlyphSheet::clear(int side) {
    if (side != _side && _texture) glDeleteTextures(1, &_texture.id), _texture = {};
    _former.side = _side, _former.pixels.swap(_pixels), _former.glyphs.swap(_glyphs);
    _side = side, _pixels.reset(static_cast<std::uint8_t*>(std::calloc(side, side)));
    if (!_pixels) throw std::bad_alloc();
    _shelves = Shelves(side, side), _glyphs.clear();
    _newFrom = _newTo = _usedTo = 0;
}

const Glyph* GlyphSheet::find(const Fonts::Look& look) {
    auto bits = [](float pixels) { return std::uint64_t(std::lround(pixels * 16)); };
    std::uint64_t key = std::uint64_t(look.font) << 58 | std::uint64_t(look.glyph) << 42 |
                        (bits(look.pixels) & 0xffff) << 20 | (bits(look.edge) & 0xfff) << 4 | look.quarter;
    auto it = _glyphs.find(key);
    return it != _glyphs.end() ? &it->second : print(look, key);
}

Fonts::Print GlyphSheet::printOrCopy(const Fonts::Look& look, std::uint64_t key) const {
    const auto found = _former.glyphs.find(key);
    if (found == _former.glyphs.end() || !found->second.width) return Fonts::all().print(look);
    const Glyph& old = found->second;
    Fonts::Print copy{old.left, old.top, old.width, old.height, {}};
    for (int row = 0; row < old.height; ++row) {
        const auto* from = &_former.pixels.get()[std::size_t(old.v + row) * _former.side + old.u];
        copy.cover.insert(copy.cover.end(), from, from + old.width);
    }
    return copy;
}

const Glyph* GlyphSheet::print(const Fonts::Look& look, std::uint64_t key) {
    auto print = printOrCopy(look, key);
    ++printed;
    int x = 0, y = 0;
    if (print.width && !_shelves.place(print.width + 2, print.height + 2, x, y)) {
        bool again = _clearedIn == _round; // what is shown at once doesn't fit: a larger sheet
        if (again && _side == largestSide) return &(_glyphs[key] = {}); // more than any screen can show
        clear(again ? _side * 2 : _side);
        _clearedIn = ++_round;
        return nullptr;
    }
    for (int row = 0; row < print.height; ++row)
        std::memcpy(&_pixels.get()[std::size_t(y + 1 + row) * _side + x + 1],
                    &print.cover[std::size_t(row) * print.width], print.width);
    if (print.width) {
        if (_newFrom >= _newTo) _newFrom = y, _newTo = y;
        _newFrom = std::min(_newFrom, y), _newTo = std::max(_newTo, y + print.height + 2);
        _usedTo = std::max(_usedTo, _newTo);
    }
    return &(_glyphs[key] = {short(print.left), short(print.top), std::uint16_t(print.width),
                             std::uint16_t(print.height), std::uint16_t(x + 1), std::uint16_t(y + 1)});
}

unsigned GlyphSheet::upload() {
    _clearedIn = -1;
    if (!_texture) _texture = makeTexture(_side, _side, GL_RED, nullptr), _newFrom = 0, _newTo = _usedTo;
    if (_newFrom < _newTo) {
        glBindTexture(GL_TEXTURE_2D, _texture.id), glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, _newFrom, _side, _newTo - _newFrom, GL_RED, GL_UNSIGNED_BYTE,
                        &_pixels.get()[std::size_t(_newFrom) * _side]);
    }
    _newFrom = _newTo = 0;
    return _texture.id;
}

} // namespace engine
