#include "engine/draw/text_layout.hpp"
#include "engine/draw/fonts.hpp"
#include "engine/draw/mark_up.hpp"
#include "engine/type.hpp"
#include "engine/utf8.hpp"
#include <algorithm>
#include <utility>

namespace engine {

namespace {

bool isIn(char32_t c, std::u32string_view set) { return set.find(c) != set.npos; }
bool isBlank(char32_t c) { return c == ' ' || c == U'\u3000' || c == '\t'; }
bool isLatin(char32_t c) { return (c > ' ' && c < 0x250) || c == U'’'; }

/// May no line begin with it?
bool clingsToLast(char32_t c) {
    return isIn(c, U"、。，．,.・：；:;？！?!゛゜´｀¨ヽヾゝゞ々ー—‐）)〕］]｝}〉》」』】〙〗”’％%‰℃…‥〜～♪★☆"
                   U"ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ");
}
/// May no line end with it?
bool clingsToNext(char32_t c) { return isIn(c, U"（(〔［[｛{〈《「『【〘〖“‘￥$＋#＃№"); }

bool isHiragana(char32_t c) { return c >= U'ぁ' && c <= U'ゖ'; }
/// Does a phrase begin with `c`, after these two? Most end with a particle or an ending. "お" belongs to the word
/// behind it, and so does what may be half a verb: 引き|継ぐ.
bool opensPhrase(char32_t before, char32_t last, char32_t c) {
    if (last == U'を') return true;
    if (before && !isHiragana(before) && isIn(last, U"いきぎしちびみりえけげせねべめれ")) return false;
    if (isHiragana(last) || isIn(last, U"）)」』】")) return !isHiragana(c) && last != U'お' && last != U'ご';
    return isBlank(last) || isIn(last, U"、。，．！？!?…");
}

constexpr float baseline = 0.88f; ///< from a line's top, in sizes

/// Sets one text, character by character.
class Setter {
public:
    Setter(const TextStyle& style, const Fonts::Chain& chain, TextBlock& block, float fullLine)
        : _style(style), _chain(chain), _block(block), _fullLine(fullLine) {}

    void add(char32_t c) {
        if (c == '\n') return endLine(_block.signs.size());
        const bool unseen = c < ' '; // no font has a sign for it: a tab is a wide blank, the others take no room
        auto& sign = _fonts.find(_chain, unseen ? U' ' : c);
        if (_last && sign.font == _lastFont) _x += _fonts.kerning(sign.font, _last, c) * _style.size;
        bool apart =
            _last && !isBlank(c) && !clingsToLast(c) && !clingsToNext(_last) && !(isLatin(_last) && isLatin(c));
        if (apart) _break = _block.signs.size();
        if (apart && opensPhrase(_before, _last, c)) _phrase = _block.signs.size();
        if (c == U'く' && (_last == U'て' || _last == U'で')) _request = _block.signs.size(); // 見て|ください
        if (c == U'だ' && _last == U'く' && _request + 1 == _block.signs.size()) _phrase = _request;
        float advance = (!unseen ? sign.advance : c == '\t' ? 1 : 0) * _style.size;
        if (_style.width > 0 && _x + advance > _style.width + 0.01f && !isBlank(c) && _line < _block.signs.size())
            endLine(lineEnd());
        _block.signs.push_back({sign.font, sign.glyph, _x, 0, advance,
                                _colors.empty() ? std::uint16_t(0) : _colors.back(), _link, _underlined, isBlank(c)});
        _x += advance, _before = std::exchange(_last, c), _lastFont = sign.font;
        if (!isBlank(c)) _ink = _x;
    }

    void obey(const MarkUp& code) {
        switch (code.kind) {
        case MarkUp::none:
        case MarkUp::style: break;
        case MarkUp::bracket: add(U'['); break;
        case MarkUp::color: _colors.push_back(keep(_block.colors, code.value)); break;
        case MarkUp::endColor:
            if (!_colors.empty()) _colors.pop_back();
            break;
        case MarkUp::underline: _underlined = true; break;
        case MarkUp::endUnderline: _underlined = false; break;
        case MarkUp::link: _link = keep(_block.links, std::string(code.target)); break;
        case MarkUp::endLink: _link = 0; break;
        }
    }

    void finish() {
        endLine(_block.signs.size());
        _block.height = ((_block.lines - 1) * _style.leading + 1) * _style.size;
    }

private:
    template <class T> static std::uint16_t keep(std::vector<T>& all, T value) {
        return all.push_back(std::move(value)), std::uint16_t(all.size() - 1);
    }

    /// The first sign that moves to the next line when this one is full.
    std::size_t lineEnd() const {
        const auto& signs = _block.signs;
        if (_phrase > _line && _phrase < signs.size() && signs[_phrase].x >= _style.width * _fullLine) return _phrase;
        return _break > _line ? _break : signs.size(); // a word as long as the line breaks anywhere
    }

    /// The signs from `end` on begin the next line.
    void endLine(std::size_t end) {
        auto& signs = _block.signs;
        float next = end < signs.size() ? signs[end].x : 0, width = end < signs.size() ? next : _ink;
        float shift = _style.align == Align::Left ? 0 : _style.align == Align::Middle ? -width / 2 : -width;
        for (std::size_t i = _line; i < end; ++i)
            signs[i].x += shift, signs[i].y = (_block.lines * _style.leading + baseline) * _style.size;
        for (std::size_t i = end; i < signs.size(); ++i) signs[i].x -= next;
        _block.width = std::max(_block.width, width), ++_block.lines;
        bool carried = end < signs.size();
        _x = carried ? _x - next : 0, _ink = carried ? _ink - next : 0;
        if (!carried) _last = 0;
        _line = end, _break = std::max(_break, end);
    }

    const TextStyle& _style;
    const Fonts::Chain& _chain;
    TextBlock& _block;
    const Fonts& _fonts = Fonts::all();
    const float _fullLine;                 ///< a line that ends with a phrase is at least so long, of the width
    std::size_t _line = 0, _break = 0;     ///< the first signs of this line, and of the next if it had to break now
    std::size_t _phrase = 0, _request = 0; ///< the first signs of the last phrase, and of what may become one
    float _x = 0, _ink = 0;                ///< where the line ends, with and without the blanks there
    char32_t _last = 0, _before = 0;
    std::uint16_t _lastFont = 0, _link = 0;
    std::vector<std::uint16_t> _colors;
    bool _underlined = false;
};

void set(std::string_view text, const TextStyle& style, const Fonts::Chain& chain, TextBlock& block, float fullLine) {
    block.signs.clear(), block.colors.resize(1), block.links.resize(1);
    block.width = block.height = 0, block.lines = 0;
    Setter setter(style, chain, block, fullLine);
    while (!text.empty()) {
        MarkUp code = style.plain ? MarkUp{} : MarkUp::take(text);
        if (code.kind == MarkUp::none)
            setter.add(takeCharacter(text));
        else
            setter.obey(code);
    }
    setter.finish();
}

/// Is there but one sign on the last line, or one and a full stop?
bool endsAlone(const TextBlock& block) {
    const auto& signs = block.signs;
    return signs.size() > 2 && signs[signs.size() - 3].y != signs.back().y;
}

} // namespace

bool readText(std::string_view text, Align& align) { return readName(text, {"left", "middle", "right"}, align); }

void layOut(std::string_view text, const TextStyle& style, TextBlock& block) {
    auto chain = Fonts::all().chain(style.face);
    if (!chain) {
        block = {};
        return;
    }
    set(text, style, *chain, block, 1);
    const int lines = block.lines;
    if (style.width <= 0 || lines < 2 || style.plain) return;
    // What breaks between phrases takes no line more, and if possible leaves no syllable alone at the end. Lines round
    // a middle may well be short.
    const float shortest = style.align == Align::Middle ? 0.5f : 0.7f;
    for (const bool mayEndAlone : {false, true})
        for (const float spared : {0.f, std::min(2 * style.size, style.width / 4)})
            for (const float fullLine : {shortest, 0.85f, 1.f}) {
                TextStyle narrower = style;
                narrower.width -= spared;
                set(text, narrower, *chain, block, fullLine);
                if (block.lines <= lines && (mayEndAlone || !endsAlone(block))) return;
            }
}

} // namespace engine
