#pragma once
#include "engine/stream.hpp"
#include <vector>

namespace engine {

/// Time, as it is handed in frame by frame, and what goes by it.
class Frames {
public:
    ~Frames();
    double time = 0;
    double delta = 0;
    unsigned frame = 1;

    void begin(double seconds);
    void stepRoutines();
    void stepStreams();
    /// One frame of all three, for whoever has no objects (the rules, a test).
    void step(double seconds) { begin(seconds), stepRoutines(), stepStreams(); }

    /// Told first in each frame: what came from outside is handed over here.
    Subject<> arrivals;
    /// Told once a frame, with the frame's seconds, after the routines.
    Subject<double> ticks;

    void add(detail::Job* job) { _jobs.push_back(job); }

private:
    std::vector<Rc<detail::Job>> _jobs;
};

/// Where an exception goes that nobody caught. The log, unless a test sets it.
extern void (*report)(const std::exception_ptr&);

} // namespace engine
