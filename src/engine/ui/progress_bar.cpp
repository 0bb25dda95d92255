#include "engine/ui/progress_bar.hpp"
#include "engine/affine.hpp"
#include <algorithm>

namespace engine {

COMPONENT(UIProgressBar)

void UIProgressBar::describe(Describe<UIProgressBar> d) {
    d.field("value", &UIProgressBar::_value).field("fill", &UIProgressBar::_fill);
    d.field("foreground", &UIProgressBar::_foreground).field("background", &UIProgressBar::_background);
    d.field("thumb", &UIProgressBar::_thumb).field("track", &UIProgressBar::_track);
}

void UIProgressBar::setValue(float value) {
    value = std::clamp(value, 0.f, 1.f);
    if (value == _value) return;
    _value = value;
    show();
}

void UIProgressBar::setParts(UIWidget* foreground, UIWidget* background, UIWidget* thumb) {
    _foreground = foreground, _background = background, _thumb = thumb;
    _track = {};
    show();
}

void UIProgressBar::setFill(Fill fill) {
    _fill = fill;
    show();
}

static Rect seenFromAbove(const UIWidget& w) {
    Rect box = w.box();
    Vec3 at = w.object()->position();
    return {at.x + box.x, at.y + box.y, box.width, box.height};
}

Rect UIProgressBar::track() const {
    auto measure = _foreground ? _foreground.get() : _background ? _background.get() : nullptr;
    if (_track.width <= 0 && measure) _track = seenFromAbove(*measure);
    return _track;
}

void UIProgressBar::show(float from, float to, float thumb) {
    Rect t = track();
    bool upright = _fill == Fill::Up || _fill == Fill::Down;
    if (_fill == Fill::Left || _fill == Fill::Down) // these begin at the far end
        from = 1 - from, to = 1 - to, thumb = 1 - thumb, std::swap(from, to);
    if (_foreground) {
        _foreground->setEnabled(to > from);
        Rect r = upright ? Rect{t.x, t.y + t.height * from, t.width, t.height * (to - from)}
                         : Rect{t.x + t.width * from, t.y, t.width * (to - from), t.height};
        Vec2 pivot = _foreground->pivot();
        if (to > from) {
            _foreground->setSize({r.width, r.height});
            _foreground->object()->setPosition({r.x + r.width * pivot.x, r.y + r.height * pivot.y, 0});
        }
    }
    if (_thumb) {
        Vec3 at = _thumb->object()->position();
        _thumb->object()->setPosition(upright ? Vec3{at.x, t.y + t.height * thumb, at.z}
                                              : Vec3{t.x + t.width * thumb, at.y, at.z});
    }
}

void UIProgressBar::setShown(bool shown) {
    for (auto& part : {_foreground, _background, _thumb})
        if (part) part->setEnabled(shown);
}

float UIProgressBar::valueAt(Vec2 page) const {
    Rect t = track();
    auto part = _foreground ? _foreground.get() : _background.get();
    if (!part || t.width <= 0 || t.height <= 0) return _value;
    Vec2 at = Affine::ofTree(*part->object()->parent()).back(page);
    bool upright = _fill == Fill::Up || _fill == Fill::Down;
    float share = upright ? (at.y - t.y) / t.height : (at.x - t.x) / t.width;
    return std::clamp(_fill == Fill::Left || _fill == Fill::Down ? 1 - share : share, 0.f, 1.f);
}

} // namespace engine
