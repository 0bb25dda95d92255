#include "engine/play/tween.hpp"
#include "engine/log.hpp"
#include "engine/world.hpp"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(Tween)

void Tween::describe(Describe<Tween> d) {
    d.field("property", &Tween::_name)
        .field("from", &Tween::_from)
        .field("to", &Tween::_to)
        .field("seconds", &Tween::_seconds)
        .field("delay", &Tween::_delay)
        .field("ease", &Tween::_ease)
        .field("style", &Tween::_style)
        .field("plays", &Tween::_plays)
        .operation("play", &Tween::playOn)
        .operation("playBack", &Tween::playBack);
}

Tween* Tween::begin(Object* object, std::string_view name, float seconds, Numbers to, Ease ease, Style style) {
    Property property(*object, name);
    Tween* tween = nullptr;
    for (auto& c : object->components())
        if (auto t = dynamic_cast<Tween*>(c.get()); t && t->property() == property) {
            t->stop();
            if (t->_goes) tween = t;
        }
    if (!tween) tween = object->add<Tween>(), tween->_goes = true;
    tween->_name = name, tween->_property = property;
    tween->_start = property.get(), tween->_end = to;
    tween->_seconds = seconds, tween->_ease = ease, tween->_style = style;
    tween->_at = 0;
    tween->play();
    return tween;
}

const Property& Tween::property() {
    if (_property || _name.empty()) return _property;
    _property = Property(*object(), _name);
    if (!_property) logError(object()->name + ": no value is named " + _name);
    _start = _end = _property.get();
    readNumbers(_from, _start), readNumbers(_to, _end);
    return _property;
}

void Tween::onStart() {
    if (_plays) play();
}

void Tween::play(bool forward) {
    property();
    _forward = forward;
    if (_seconds <= 0) _at = forward;
    write();
    _waits = _delay;
    if (!_ticks) _ticks = object()->world()->motion.subscribe(this, [this](double t) { step(float(t)); });
}

void Tween::reset(bool toEnd) {
    property();
    stop();
    _at = toEnd;
    write();
}

void Tween::step(float seconds) {
    if (_waits > 0 && (_waits -= seconds) > 0) return;
    if (_seconds > 0) _at += (_forward ? seconds : -seconds) / _seconds;
    bool end = _forward ? _at >= 1 : _at <= 0;
    if (end && _style == Style::Loop && _seconds > 0)
        _at -= std::floor(_at), end = false;
    else if (end && _style == Style::PingPong && _seconds > 0)
        _at = std::clamp(_forward ? 2 - _at : -_at, 0.f, 1.f), _forward = !_forward, end = false;
    _at = std::clamp(_at, 0.f, 1.f);
    write();
    if (!end) return;
    stop();
    finished.next();
    if (_goes && !_ticks) destroy();
}

void Tween::write() { _property.set(between(_start, _end, engine::ease(_ease, _at))); }

} // namespace engine
