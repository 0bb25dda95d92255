#include "engine/ui/input.hpp"
#include "engine/affine.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/painter.hpp"
#include "engine/ui/pointer.hpp"
#include "engine/ui/touch_area.hpp"
#include "engine/utf8.hpp"
#include "engine/world.hpp"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(UIInput)

constexpr double blink = 0.5;
constexpr float hintAlpha = 0.45f;
constexpr Color marked{0.95f, 0.71f, 0.27f, 0.55f};

void UIInput::describe(Describe<UIInput> d) {
    d.base<UIWidget>().field("label", &UIInput::_label).field("value", &UIInput::_value).field("hint", &UIInput::_hint);
    d.field("limit", &UIInput::_limit).field("kind", &UIInput::_kind).field("manyLines", &UIInput::_manyLines);
    d.field("changed", &UIInput::changed).field("submitted", &UIInput::submitted);
}

UILabel* UIInput::label() const {
    if (!_label) _label = object()->below<UILabel>();
    return _label.get();
}

void UIInput::onCreate() {
    object()->getOrAdd<UITouchArea>();
    onWritten();
}

void UIInput::onWritten() {
    // A fade or another size leaves the caret where it is.
    if (auto text = toCharacters(_value); text != _text) _text = std::move(text), _caret = _anchor = int(_text.size());
    show();
}

void UIInput::onDisable() {
    if (!_selected) return;
    onSelect(false); // the pointer tells only those who are enabled
    Pointer::of(*this).select(nullptr);
}

// ---- its text

/// What the player can have meant: digits of the Japanese keyboard are digits too.
static char32_t accepted(char32_t c, UIInput::Kind kind, bool manyLines) {
    if (c == '\n') return manyLines ? c : 0;
    if (c < ' ' || c == 0x7f) return 0;
    if (kind != UIInput::Kind::Digits) return c;
    if (c >= U'０' && c <= U'９') c -= U'０' - '0';
    return c >= '0' && c <= '9' ? c : 0;
}

void UIInput::insert(std::u32string_view typed) {
    int from = std::min(_caret, _anchor), to = std::max(_caret, _anchor);
    _text.erase(from, to - from);
    _caret = from;
    for (char32_t c : typed)
        if ((c = accepted(c, _kind, _manyLines)) && (!_limit || int(_text.size()) < _limit))
            _text.insert(_text.begin() + _caret++, c);
    _anchor = _caret;
    edited();
}

void UIInput::edited() {
    show();
    std::string now = toText(_text);
    if (now == _value) return;
    _value = std::move(now);
    changed.tell(*this);
}

void UIInput::setValue(std::string_view text) {
    _composition.clear();
    _anchor = 0, _caret = int(_text.size());
    insert(toCharacters(text));
}

std::u32string UIInput::withComposition() const {
    auto all = _text;
    return all.insert(_caret, _composition);
}

std::string UIInput::typed() const { return toText(withComposition()); }

// ---- what the player does

Rect UIInput::pageBox() const {
    const Rect b = box();
    const Affine at = Affine::ofTree(*object());
    const Vec3 foot = at(b.x, b.y), top = at(b.right(), b.top());
    return {foot.x, foot.y, top.x - foot.x, top.y - foot.y};
}

void UIInput::onSelect(bool selected) {
    if (selected == _selected) return;
    _selected = selected;
    auto& pointer = Pointer::of(*this);
    if (selected) {
        pointer.typing = pageBox();
        _blinking = object()->world()->motion.subscribe(this, [this](double seconds) {
            Pointer::of(*this).typing = pageBox(); // its page may move
            _since += seconds;
            if (std::fmod(_since, 2 * blink) >= blink != _blinks) _blinks = !_blinks, object()->touch();
        });
    } else {
        _blinking.end();
        pointer.typing.reset();
        // What the player sees there counts, though the input method hadn't finished it.
        if (auto rest = std::exchange(_composition, {}); !rest.empty()) insert(rest);
        _anchor = _caret;
    }
    show();
}

void UIInput::onClick() {
    if (_text.empty() || !_composition.empty()) return;
    moveCaret(characterAt(Pointer::of(*this).position()), false);
}

void UIInput::moveCaret(int to, bool selects) {
    _caret = std::clamp(to, 0, int(_text.size()));
    if (!selects) _anchor = _caret;
    show();
}

void UIInput::onKey(Key key, bool shift) {
    if (!_composition.empty()) return; // the input method's
    int from = std::min(_caret, _anchor), to = std::max(_caret, _anchor);
    bool some = from < to;
    switch (key) {
    case Key::Left: return moveCaret(some && !shift ? from : _caret - 1, shift);
    case Key::Right: return moveCaret(some && !shift ? to : _caret + 1, shift);
    case Key::Up:
    case Key::Home: return moveCaret(0, shift);
    case Key::Down:
    case Key::End: return moveCaret(int(_text.size()), shift);
    case Key::SelectAll: return _anchor = 0, moveCaret(int(_text.size()), true);
    case Key::Backspace:
        if (!some) _anchor = std::max(0, _caret - 1);
        return insert({});
    case Key::Delete:
        if (!some) _anchor = std::min(int(_text.size()), _caret + 1);
        return insert({});
    case Key::Copy:
    case Key::Cut:
        if (!some || _kind == Kind::Password) return;
        Pointer::of(*this).copied = toText(std::u32string_view(_text).substr(from, to - from));
        return key == Key::Cut ? insert({}) : void();
    case Key::Enter:
        if (_manyLines) return insert(U"\n");
        submitted.tell(*this);
        return Pointer::of(*this).select(nullptr);
    case Key::Escape: return Pointer::of(*this).select(nullptr);
    case Key::Tab: return selectNext(shift);
    }
}

/// Among the inputs that a finger could reach now, in the order of the tree.
void UIInput::selectNext(bool backwards) {
    auto& pointer = Pointer::of(*this);
    auto inputs = object()->world()->root().all<UIInput>();
    std::erase_if(inputs, [&](UIInput* input) {
        const Rect box = input->pageBox();
        const auto touched = pointer.objectsAt({box.x + box.width / 2, box.y + box.height / 2});
        return input != this && (!input->enabled() || touched.empty() || touched.front() != input->object());
    });
    if (backwards) std::ranges::reverse(inputs);
    const auto next = std::ranges::find(inputs, this) + 1;
    pointer.select((next == inputs.end() ? inputs.front() : *next)->object());
}

void UIInput::onText(const std::string& typed) {
    _composition.clear();
    insert(toCharacters(typed));
}

void UIInput::onComposition(const std::string& text, int caret, int converting) {
    _composition = toCharacters(text), _compositionCaret = std::clamp(caret, 0, int(_composition.size()));
    _converting = std::clamp(converting, 0, int(_composition.size()) - _compositionCaret);
    if (!_composition.empty() && _caret != _anchor) insert({}); // it takes the place of what was marked
    show();
    composed.tell(*this);
}

// ---- what there is to see

void UIInput::show() {
    _since = 0, _blinks = false;
    object()->touch();
    auto l = label();
    if (!l) return;
    std::u32string all = withComposition();
    if (_kind == Kind::Password) all.assign(all.size(), U'●');
    bool hint = all.empty() && !_selected;
    l->setPlain(true);
    l->setAlpha(hint ? hintAlpha : 1);
    l->setText(hint ? _hint : toText(all));
    const int caret = _caret + (_composition.empty() ? 0 : _compositionCaret + _converting);
    if (_manyLines) return showLineOf(caret);
    if (hint) return;
    // Of a text that is too long, the part round the caret.
    Rect b = box();
    float room = b.width - 2 * (l->object()->position().x - b.x), start = l->caretAt(0).x;
    auto end = [&](int n) { return l->caretAt(n).x - start; };
    const int count = int(all.size());
    _first = std::clamp(_first, 0, caret - (_composition.empty() ? 0 : _converting));
    while (_first < caret && end(caret) - end(_first) > room) ++_first;
    while (_first > 0 && end(count) - end(_first - 1) <= room) --_first;
    int last = _first;
    while (last < count && end(last + 1) - end(_first) <= room) ++last;
    l->setText(toText(std::u32string_view(all).substr(_first, last - _first)));
}

/// Moves lines that don't fit, so that the caret's and those beside it are in view: a tap on one of these leads on.
void UIInput::showLineOf(int character) {
    Object& text = *label()->object();
    const Rect room = box(), caret = label()->caretAt(character);
    const float start = text.position().y - _raised, air = room.top() - start, line = caret.height * 1.4f;
    const float foot = std::min(caret.y, std::max(caret.y - line, -label()->printedSize().y));
    _raised = std::max({0.f, room.y + air - start - foot, std::min(_raised, -caret.top() - line)});
    text.setPosition({text.position().x, start + _raised, text.position().z});
}

int UIInput::characterAt(Vec2 page) const {
    auto l = label();
    if (!l) return 0;
    Vec2 at = Affine::ofTree(*l->object()).back(page);
    int best = 0;
    float least = INFINITY;
    for (int n = 0, count = int(toCharacters(l->text()).size()); n <= count; ++n) {
        Rect caret = l->caretAt(n);
        float distance = std::abs(caret.x - at.x) +
                         4 * std::max(0.f, std::abs(caret.y + caret.height / 2 - at.y) - caret.height / 2);
        if (distance < least) least = distance, best = n;
    }
    return _first + best;
}

void UIInput::draw(Painter& painter) {
    auto l = label();
    if (!l || !_selected) return;
    const Affine to = Affine::within(*l->object(), *object());
    auto fill = [&](float x, float y, float width, float height, Color c) {
        Vec3 at = to(x, y);
        painter.fill({at.x, at.y, width, height}, c);
    };
    int shown = int(toCharacters(l->text()).size());
    auto caretAt = [&](int n) { return l->caretAt(std::clamp(n - _first, 0, shown)); };
    auto each = [&](int from, int to, auto f) {
        for (int n = from; n < to; ++n)
            if (Rect a = caretAt(n), b = caretAt(n + 1); a.y == b.y) f(a, b.x - a.x);
    };
    const Color ink = l->color();
    auto mark = [&](Rect r, float width) { fill(r.x, r.y, width, r.height, marked); };
    auto underline = [&](Rect r, float width) { fill(r.x, r.y - 3, width, 2, ink); };
    int caret = _caret;
    if (_composition.empty())
        each(std::min(_caret, _anchor), std::max(_caret, _anchor), mark);
    else {
        caret += _compositionCaret;
        each(_caret, _caret + int(_composition.size()), underline);
        each(caret, caret + _converting, mark);
        if (_converting) return;
    }
    Rect r = caretAt(caret);
    if (!_blinks) fill(r.x - 1, r.y, 2, r.height, ink);
}

} // namespace engine
