#pragma once
#include "engine/play/timeline.hpp"

namespace engine {

/// A timeline at work on an object: where it is, and what it has to tell.
class TimelineRun {
public:
    /// What one of its tracks writes now.
    struct Value {
        Property property;
        const Timeline::Track* track;
        int key = -1; ///< of a track without numbers: the one that was written last
    };

    /// The timeline must outlive the run.
    void begin(Object& object, const Timeline& timeline);
    void end() { _timeline = nullptr, _values.clear(), _due.clear(), ++_round; }

    /// Goes on by so many seconds. Events that it passes wait for `raise`.
    void advance(float seconds);
    /// Calls the operations that are due. An operation may destroy the object or begin another timeline: the rest is
    /// dropped.
    void raise();

    const Timeline* timeline() const { return _timeline; }
    /// Is it still under way? One that loops always is.
    bool running() const { return _timeline && !_ended; }
    float time() const { return _time; }
    /// 1 is the end of the first round; a loop counts on.
    float progress() const {
        return _rounds + (_timeline && _timeline->length > 0 ? _time / _timeline->length : _ended);
    }

    std::vector<Value>& values() { return _values; }
    /// Writes the tracks that have no numbers, when they come to another key.
    void step();

private:
    Handle<Object> _object;
    const Timeline* _timeline = nullptr;
    std::vector<Value> _values;
    std::vector<const Timeline::Event*> _due;
    float _time = 0;
    std::size_t _next = 0; ///< event
    unsigned _rounds = 0, _round = 0;
    bool _ended = false;
};

} // namespace engine
