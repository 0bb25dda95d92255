#include "engine/ui/particles.hpp"
#include "engine/angle.hpp"
#include "engine/frames.hpp"
#include "engine/io/random.hpp"
#include "engine/ui/painter.hpp"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(UIParticles)

/// No more fly at once, whatever a template asks.
constexpr std::size_t most = 10'000;

void UIParticles::describe(Describe<UIParticles> d) {
    d.base<UIWidget>().field("atlas", &UIParticles::_atlas).field("sprite", &UIParticles::_sprite);
    d.field("blend", &UIParticles::_blend)
        .field("duration", &UIParticles::_duration)
        .field("loops", &UIParticles::_loops);
    d.field("burst", &UIParticles::_burst)
        .field("rate", &UIParticles::_rate)
        .field("lifetime", &UIParticles::_lifetime);
    d.field("speed", &UIParticles::_speed).field("angle", &UIParticles::_angle).field("spread", &UIParticles::_spread);
    d.field("gravity", &UIParticles::_gravity).field("from", &UIParticles::_from).field("to", &UIParticles::_to);
    d.field("spin", &UIParticles::_spin).field("vary", &UIParticles::_vary).field("end", &UIParticles::_end);
}

void UIParticles::onWritten() {
    _picture = _atlas ? _atlas->find(_sprite) : nullptr;
    UIWidget::onWritten();
}

void UIParticles::play() {
    _plays = true, _time = _due = 0;
    for (int i = 0; i < _burst && _all.size() < most; ++i) bear();
}

bool UIParticles::alive() const {
    return std::ranges::any_of(object()->all<UIParticles>(), [](auto p) { return p->_plays || !p->_all.empty(); });
}

void UIParticles::bear() {
    auto vary = [this](float value) { return value * randomFloat(1 - _vary, 1 + _vary); };
    float way = radiansOf(_angle + randomFloat(-_spread, _spread) / 2), speed = vary(_speed);
    Vec2 area = size();
    _all.push_back({{randomFloat(-area.x, area.x) / 2, randomFloat(-area.y, area.y) / 2},
                    {std::cos(way) * speed, std::sin(way) * speed},
                    0,
                    vary(_lifetime),
                    vary(1),
                    _spin ? randomFloat(0, 360) : 0,
                    randomFloat(-_spin, _spin)});
}

void UIParticles::onUpdate() {
    float seconds = frames().delta;
    for (auto& p : _all) {
        p.age += seconds, p.turn += p.spin * seconds;
        p.place.x += p.speed.x * seconds, p.place.y += p.speed.y * seconds;
        p.speed.x += _gravity.x * seconds, p.speed.y += _gravity.y * seconds;
    }
    bool showed = !_all.empty();
    std::erase_if(_all, [](auto& p) { return p.age >= p.lifetime; });
    if (_plays) {
        _time += seconds, _due += _rate * seconds;
        for (; _due >= 1 && _all.size() < most; --_due) bear();
        _due -= std::floor(_due);
        if (_time >= _duration) _loops ? play() : stop();
    }
    if (showed || !_all.empty()) object()->touch();
}

void UIParticles::draw(Painter& painter) {
    if (!_picture || !_picture->texture) return;
    auto& pic = *_picture;
    float high = pic.height / pic.width;
    for (auto& p : _all) {
        float t = std::clamp(p.age / p.lifetime, 0.f, 1.f), half = (_from + (_to - _from) * t) * p.size / 2;
        float turn = radiansOf(p.turn), c = std::cos(turn) * half, s = std::sin(turn) * half;
        Color color = mix(this->color(), _end, t);
        auto corner = [&](float x, float y) {
            float u = pic.left + (x + 1) / 2 * pic.width, v = pic.top + (1 - y) / 2 * pic.height;
            y *= high;
            return Painter::Corner{{p.place.x + x * c - y * s, p.place.y + x * s + y * c, 0}, u, v, color};
        };
        painter.quad(pic.texture, {corner(-1, 1), corner(1, 1), corner(-1, -1), corner(1, -1)}, _blend);
    }
}

} // namespace engine
