#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/touch_area.hpp"
#include "engine/world.hpp"
#include <algorithm>

namespace engine {

COMPONENT(UIButton)

constexpr float sinksBy = 5, risesIn = 0.12f;
constexpr Color dimmedText{0xc9 / 255.f, 0xc3 / 255.f, 0xd8 / 255.f, 1};

void UIButton::describe(Describe<UIButton> d) {
    d.field("clicked", &UIButton::clicked).field("target", &UIButton::_target);
    d.field("normal", &UIButton::_sprite).field("pressed", &UIButton::_pressedSprite);
    d.field("disabled", &UIButton::_disabledSprite);
    d.field("normalColor", &UIButton::_normal).field("pressedColor", &UIButton::_pressed);
    d.field("disabledColor", &UIButton::_disabled).field("switches", &UIButton::_switches);
}

void UIButton::onCreate() {
    object()->getOrAdd<UITouchArea>();
    if (!enabled()) setState(State::Disabled);
}

// ---- touches

void UIButton::onClick() {
    if (!takesClick()) return;
    _clicks.add(frames().unscaledTime);
    clicked.tell(*this);
}
bool UIButton::takesClick() const { return !_switches || !_clicks.isSecond(object()->world()->frames.unscaledTime); }

void UIButton::onHover(bool over) {
    if (_state != State::Disabled) setState(over ? State::Hover : State::Normal);
}
void UIButton::onPress(bool down) {
    if (_state != State::Disabled) setState(down ? State::Pressed : State::Normal);
}
void UIButton::onClickLost() { onPress(false); }

void UIButton::setEnabled(bool on) {
    if (on == enabled()) return;
    Component::setEnabled(on);
    setState(on ? State::Normal : State::Disabled);
}
void UIButton::onDisable() {
    if (_state == State::Pressed || _state == State::Hover) setState(State::Normal);
    shift(-_depth);
}

void UIButton::setState(State state) {
    if (state == _state) return;
    if (state == State::Disabled || _state == State::Disabled) dim(state == State::Disabled);
    if (_state == State::Pressed) rise();
    _state = state;
    bool drawn = show();
    if (state == State::Pressed && drawn) sink();
}

// ---- its picture

UIWidget* UIButton::target() const {
    if (!_target) _target = object()->below<UIWidget>();
    return _target.get();
}
void UIButton::setTarget(UIWidget* target) {
    if (target == _target.get()) return;
    const State state = std::exchange(_state, State::Normal);
    if (state != State::Normal) show(); // the one before gets its own picture back
    _state = state, _target = target, _sprite.clear();
    show();
}

std::string UIButton::normalSprite() const {
    auto sprite = dynamic_cast<UISprite*>(target());
    if (_sprite.empty() && sprite) _sprite = sprite->sprite();
    return _sprite;
}
void UIButton::setNormalSprite(std::string name) {
    _sprite = std::move(name);
    show();
}
void UIButton::setNormalColor(Color color) {
    _normal = color;
    show();
}

/// Is there a picture for this state?
bool UIButton::show() {
    UIWidget* shown = target();
    if (!shown) return false;
    if (!std::exchange(_known, true) && _normal == Color{}) _normal = shown->color();
    bool pressed = _state == State::Pressed, disabled = _state == State::Disabled;
    std::string name = normalSprite(), other = pressed ? _pressedSprite : disabled ? _disabledSprite : name;
    auto sprite = dynamic_cast<UISprite*>(shown);
    if (sprite && sprite->atlas()) {
        if (other.empty()) {
            constexpr std::string_view normal = "-normal";
            other = name.substr(0, name.ends_with(normal) ? name.size() - normal.size() : name.size());
            other += pressed ? "-pressed" : "-disabled";
            if (!sprite->atlas()->find(other)) other = name;
        }
        sprite->setSprite(other);
    }
    bool tinted = other == name || !sprite;
    Color tint = _normal;
    if (pressed && tinted) tint = tint * _pressed;
    if (disabled && tinted) tint = _disabled;
    shown->setColor(tint);
    return !tinted;
}

void UIButton::dim(bool on) {
    for (auto& d : _dimmed)
        if (d.label && d.label->color() == dimmedText) d.label->setColor(d.color), d.label->setOutlineWidth(d.outline);
    _dimmed.clear();
    if (!on) return;
    for (auto label : object()->all<UILabel>()) {
        _dimmed.push_back({label, label->color(), label->outlineWidth()});
        label->setColor(dimmedText), label->setOutlineWidth(0);
    }
}

// ---- what stands on it

void UIButton::shift(float by) {
    for (auto& o : _sunk)
        if (o) o->setPosition({o->position().x, o->position().y - by, o->position().z});
    _depth += by;
}

void UIButton::sink() {
    _rising.end();
    shift(-_depth);
    _sunk.clear();
    for (auto& child : object()->children())
        if (!child->get<UIPanel>() && (!target() || target()->object() != child.get())) _sunk.push_back(child.get());
    shift(sinksBy);
}

void UIButton::rise() {
    auto world = object()->world();
    _rising = world->motion.subscribe(this, [this](double seconds) {
        shift(-std::min(_depth, float(seconds) * sinksBy / risesIn));
        if (_depth <= 0) _rising.end();
    });
}

} // namespace engine
