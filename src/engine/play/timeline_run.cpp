#include "engine/play/timeline_run.hpp"
#include "engine/log.hpp"
#include <cmath>

namespace engine {

static Object* below(Object& object, std::string_view path) {
    if (path == ".") return &object;
    auto slash = path.find('/');
    Object* o = object.find(path.substr(0, slash));
    return o && slash != path.npos ? below(*o, path.substr(slash + 1)) : o;
}

void TimelineRun::begin(Object& object, const Timeline& timeline) {
    end();
    _object = &object, _timeline = &timeline;
    _time = 0, _next = 0, _rounds = 0, _ended = false;
    for (auto& t : timeline.tracks) {
        Object* o = below(object, t.object);
        if (Property p = o ? Property(*o, t.property) : Property())
            _values.push_back({p, &t});
        else
            logError(object.name + ": " + timeline.name + " moves " + t.object + " " + t.property +
                     ", which isn't there");
    }
}

void TimelineRun::advance(float seconds) {
    if (!running()) return;
    _time += seconds;
    auto& events = _timeline->events;
    auto pass = [&](float until) {
        while (_next < events.size() && events[_next].time <= until) _due.push_back(&events[_next++]);
    };
    if (_timeline->loops && _timeline->length > 0) {
        for (; _time >= _timeline->length; _time -= _timeline->length, ++_rounds) pass(INFINITY), _next = 0;
        pass(_time);
    } else if (_time >= _timeline->length)
        pass(INFINITY), _time = _timeline->length, _ended = true;
    else
        pass(_time);
}

void TimelineRun::step() {
    for (auto& v : _values) {
        if (v.property.count()) continue;
        int now = v.key;
        auto& keys = v.track->keys;
        while (now + 1 < int(keys.size()) && keys[now + 1].time <= _time) ++now;
        while (now > 0 && keys[now].time > _time) --now;
        if (now != v.key && v.property) v.property.set(keys[v.key = now].text);
    }
}

void TimelineRun::raise() {
    auto due = std::move(_due);
    _due.clear();
    for (unsigned round = _round; auto e : due) {
        if (!_object || round != _round) return;
        callOperation(*_object, e->operation, e->argument, _timeline->name);
    }
}

} // namespace engine
