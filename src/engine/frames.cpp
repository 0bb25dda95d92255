#include "engine/frames.hpp"

namespace engine {

bool Seconds::passed(void* self, Frames& frames) {
    auto& wait = *static_cast<Seconds*>(self);
    wait.left -= wait.scaled ? frames.delta : frames.unscaledDelta;
    return wait.left <= 1e-9; // three times 0.1 is over after 0.3
}

Frames::~Frames() {
    for (auto& job : _jobs) job->stop();
}

void Frames::step(double seconds) {
    begin(seconds);
    stepRoutines();
    stepStreams();
    end();
}

void Frames::begin(double seconds) {
    unscaledDelta = seconds, unscaledTime += seconds;
    delta = seconds * scale, time += delta;
    ++frame;
    arrivals.next();
}

void Frames::stepRoutines() {
    bool ended = false;
    for (std::size_t i = 0, n = _jobs.size(); i < n; ++i) {
        detail::Job* job = _jobs[i].get();
        job->step(frame);
        ended |= job->stopped;
    }
    if (!ended) return;
    std::erase_if(_jobs, [](auto& job) { return job->stopped; });
}

void Frames::stepStreams() { ticks.next(delta); }

void Frames::end() {
    if (_atEnd.empty()) return;
    for (auto& job : std::exchange(_atEnd, {}))
        if (job->waitsForFrameEnd()) job->go(frame);
}

} // namespace engine
