#include "engine/play/animator.hpp"
#include "engine/log.hpp"
#include "engine/world.hpp"
#include <algorithm>

namespace engine {

COMPONENT(Animator)

void Animator::describe(Describe<Animator> d) { d.field("motion", &Animator::_name); }

void Animator::onWritten() {
    if (_name.empty() || _motion) return;
    setMotion(Motion::find(_name));
    if (!_motion) logError(object()->name + ": there is no motion " + _name);
}

void Animator::setMotion(std::shared_ptr<const Motion> motion) {
    _layers.clear(), _mixes.clear();
    _motion = std::move(motion);
    if (!_motion) return;
    for (auto& l : _motion->layers) _layers.push_back({&l, nullptr, l.weight, {}});
    if (_started) begin();
}

// ---- its life

void Animator::onEnable() {
    _ticks = object()->world()->motion.subscribe(this, [this](double seconds) { step(float(seconds)); });
    if (_started) begin();
}
void Animator::onStart() { _started = true, begin(); }
void Animator::onDisable() {
    _ticks.end();
    if (!object()->activeInTree())
        for (auto& l : _layers) l.state = nullptr, l.run.end();
}

void Animator::begin() {
    for (std::size_t i = 0; i < _layers.size(); ++i)
        if (auto& l = _layers[i]; !l.state && !l.of->states.empty()) enter(l, l.of->states.front());
}

// ---- states

Animator::Layer* Animator::layer(int n) const { return n >= 0 && n < int(_layers.size()) ? &_layers[n] : nullptr; }

void Animator::play(std::string_view name, int n) {
    if (auto l = layer(n); !l || !l->run.running() || state(n) != name) restart(name, n);
}

void Animator::restart(std::string_view name, int n) {
    static const Motion::State none;
    Layer* l = layer(n);
    if (!l) return;
    auto& states = l->of->states;
    auto found = std::find_if(states.begin(), states.end(), [&](auto& s) { return s.timeline.name == name; });
    if (found == states.end()) {
        logError(object()->name + ": no state is named " + std::string(name));
        l->state = &none, l->run.begin(*object(), none.timeline), l->run.advance(0);
    } else
        enter(*l, *found);
}

void Animator::enter(Layer& l, const Motion::State& state) {
    std::vector<Property> held; // by another state: what they were before is known
    for (auto& other : _layers)
        for (auto& v : other.run.values()) held.push_back(v.property);
    l.state = &state, l.left = false;
    l.run.begin(*object(), state.timeline);
    for (auto& v : l.run.values())
        if (std::find(held.begin(), held.end(), v.property) == held.end()) mix(v.property).before = v.property.get();
    for (auto& c : state.when) std::erase(_triggers, c.parameter);
    write();
    entered.next(l.of->name + "." + state.timeline.name);
}

bool Animator::holds(const Motion::State& next, const Layer& l) const {
    if (&next == l.state || (next.when.empty() && !next.after)) return false;
    if (next.after && l.run.running()) return false;
    if (!next.from.empty() && std::find(next.from.begin(), next.from.end(), l.state->timeline.name) == next.from.end())
        return false;
    return std::all_of(next.when.begin(), next.when.end(),
                       [this](auto& c) { return (get(c.parameter) == c.value) == c.equal; });
}

void Animator::choose(Layer& l) {
    for (auto& next : l.of->states)
        if (holds(next, l)) return enter(l, next);
}

void Animator::step(float seconds) {
    // An event may do anything to this animator, other than free its memory.
    for (std::size_t i = 0; i < _layers.size(); ++i) {
        if (!_layers[i].state) continue;
        choose(_layers[i]);
        _changed |= _layers[i].run.running();
        _layers[i].run.advance(seconds);
    }
    if (!_started) begin(); // a routine has made it just now, and it is drawn before it starts
    if (_changed) write();
    for (std::size_t i = 0; i < _layers.size() && !ended(); ++i) {
        _layers[i].run.raise();
        if (i >= _layers.size()) return;
        auto& l = _layers[i];
        if (l.state && l.state->last && !l.run.running() && !l.left) l.left = true, left.next();
    }
}

std::string_view Animator::state(int n) const {
    auto l = layer(n);
    return l && l->state ? std::string_view(l->state->timeline.name) : std::string_view();
}
float Animator::progress(int n) const {
    auto l = layer(n);
    return l ? l->run.progress() : 1;
}
bool Animator::loops(int n) const {
    auto l = layer(n);
    return l && l->state && l->state->timeline.loops;
}
bool Animator::finished(int n) const {
    auto l = layer(n);
    return !l || (l->state ? !l->run.running() : l->of->states.empty());
}

// ---- parameters

void Animator::set(std::string_view parameter, int value) { _parameters[std::string(parameter)] = value; }
void Animator::trigger(std::string_view parameter) { _triggers.emplace_back(parameter); }
int Animator::get(std::string_view parameter) const {
    if (std::find(_triggers.begin(), _triggers.end(), parameter) != _triggers.end()) return 1;
    auto found = _parameters.find(parameter);
    return found == _parameters.end() ? 0 : found->second;
}

// ---- values

float Animator::weight(int n) const {
    auto l = layer(n);
    return l ? l->weight : 0;
}
void Animator::setWeight(int n, float weight) {
    if (auto l = layer(n); l && l->weight != weight) l->weight = weight, _changed = true;
}

Animator::Mix& Animator::mix(const Property& p) {
    auto found = std::find_if(_mixes.begin(), _mixes.end(), [&](auto& m) { return m.property == p; });
    return found == _mixes.end() ? _mixes.emplace_back(Mix{p, {}, {}}) : *found;
}

void Animator::write() {
    _changed = false;
    for (auto& m : _mixes) m.now = m.before, m.written = false;
    for (auto& l : _layers) {
        if (l.weight > 0) l.run.step();
        for (auto& v : l.run.values())
            if (v.property.count()) {
                auto& m = mix(v.property);
                m.now = between(m.now, v.track->at(l.run.time()), std::min(l.weight, 1.f)), m.written = true;
            }
    }
    for (auto& m : _mixes)
        if (m.written) m.property.set(m.now);
}

} // namespace engine
