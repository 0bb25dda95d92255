#pragma once
#include "engine/log.hpp"
#include "engine/stream.hpp"
#include "engine/waits.hpp"
#include <vector>

namespace engine {

/// Time, as it is handed in frame by frame, and what goes by it.
class Frames {
public:
    ~Frames();

    /// The game's time and this frame's share of it, in seconds. `scale` slows it, 0 halts it.
    double time = 0, delta = 0;
    double scale = 1;
    /// The same by the player's clock.
    double unscaledTime = 0, unscaledDelta = 0;
    unsigned frame = 1;

    /// One frame for whoever has no objects (a simulation, a test): the steps below, in their order.
    void step(double seconds);

    void begin(double seconds);
    void stepRoutines();
    void stepStreams();
    void end();

    /// Told first in each frame: what came from outside is handed over here.
    Subject<> arrivals;
    /// Told after the routines, with the frame's seconds: timers and streams go by it.
    Subject<double> ticks;

    /// A routine that has started, and one that waits for the end of the frame.
    void add(detail::Job* job) { _jobs.push_back(job); }
    void addToEnd(detail::Job* job) { _atEnd.push_back(job); }

private:
    std::vector<Rc<detail::Job>> _jobs, _atEnd;
};

} // namespace engine
