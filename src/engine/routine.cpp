#include "engine/frames.hpp"
#include "engine/log.hpp"

namespace engine {

static void toLog(const std::exception_ptr& e) {
    try {
        std::rethrow_exception(e);
    } catch (const std::exception& x) {
        logError(x.what());
    } catch (...) {
        logError("an exception of an unknown kind");
    }
}
void (*report)(const std::exception_ptr&) = toLog;

void Bound::bind(Owner& owner) {
    unbind();
    Bound& ring = owner._bound;
    if (!ring._next) ring._next = ring._prev = &ring;
    _prev = ring._prev, _next = &ring;
    _prev->_next = ring._prev = this;
}

Owner::~Owner() { endLife(); }

unsigned* detail::generations = nullptr;
static std::vector<unsigned> slots(1), freeSlots;

unsigned Owner::slot() {
    if (!_slot) {
        if (freeSlots.empty()) {
            slots.push_back(0);
            detail::generations = slots.data();
            _slot = slots.size() - 1;
        } else {
            _slot = freeSlots.back();
            freeSlots.pop_back();
        }
    }
    return _slot;
}

void Owner::endBound() {
    while (_bound._next && _bound._next != &_bound) {
        Bound* b = _bound._next;
        b->unbind();
        b->ownerEnds();
    }
    _bound._next = _bound._prev = nullptr;
}

void Owner::endLife() {
    _ended = true;
    if (_slot) {
        ++slots[_slot];
        freeSlots.push_back(std::exchange(_slot, 0));
    }
    endBound();
}

Running Owner::run(Routine r) {
    detail::Frame* first = std::exchange(r._frame, nullptr);
    auto* job = new detail::Job(frames(), first);
    Running running(job);
    first->job = job;
    if (_ended || first->cut) return job->stop(), running;
    job->bind(*this);
    frames().add(job);
    job->go();
    return running;
}

namespace detail {

void Frame::enter(Frame& from, Frame** slot) {
    caller = &from, awaiter = slot, job = from.job;
    job->top = this;
    job->cuts |= cut;
}

void Frame::leave() noexcept {
    job->top = caller;
    if (caller) job->finished = this; // its caller takes the result and destroys it
}

Frame::~Frame() {
    if (awaiter) *awaiter = nullptr;
    if (job && job->finished == this) job->finished = nullptr;
}

void Frame::ownerEnds() {
    if (job)
        job->cutAt(this);
    else
        cut = true;
}

void Job::wait(Ready r, void* w) { ready = r, with = w, waiting = true, since = frames.frame; }

/// Steps until something waits or all is done. A loop, as g++ calls on the stack where it should jump.
void Job::go() {
    Rc<Job> keep(this);
    running = true, waiting = false;
    while (top && !waiting && !stopped) {
        Frame* f = top;
        f->self.resume();
        if (!top) { // the first routine ended
            if (f->error) report(f->error);
            f->self.destroy();
            stopped = true;
        } else if (cuts)
            dropCut();
    }
    running = false;
    if (stopped) stop();
}

/// Asks the wait whether it is over. The test may end its own routine, which then stays until the test has returned.
bool Job::ask() {
    bool over = true;
    running = true;
    try {
        over = ready(with, frames);
    } catch (...) {
        error = std::current_exception();
    }
    running = false;
    if (stopped)
        stop();
    else if (cuts)
        dropCut();
    else
        return over;
    return false;
}

/// Ends a routine and all that it awaits; whoever awaits it goes on in the next routine step.
void Job::cutAt(Frame* frame) {
    frame->cut = cuts = true;
    if (!running) dropCut();
}

void Job::dropCut() {
    cuts = false;
    Frame* lowest = nullptr;
    for (Frame* f = top; f; f = f->caller)
        if (f->cut) lowest = f;
    if (!lowest) return;
    for (Frame* caller = lowest->caller; top != caller;) pop();
    ready = nullptr, waiting = true;
    if (!top) stopped = true;
}

void Job::stop() {
    stopped = true;
    unbind();
    if (running) return;
    while (top) pop();
}

void Job::pop() {
    if (finished) finished->self.destroy();
    Frame* f = top;
    top = f->caller;
    f->self.destroy();
}

} // namespace detail

bool Seconds::passed(void* w, Frames& f) { return (static_cast<Seconds*>(w)->left -= f.delta) <= 1e-9; }

Frames::~Frames() {
    for (auto& j : _jobs) j->stop();
}

void Frames::begin(double seconds) {
    delta = seconds, time += seconds, ++frame;
    arrivals.next();
}

void Frames::stepRoutines() {
    std::size_t n = _jobs.size(), kept = 0;
    bool ended = false;
    for (std::size_t i = 0; i < n; ++i) {
        detail::Job* j = _jobs[i].get();
        if (!j->stopped && j->since != frame) {
            bool ready = !j->ready || j->ask();
            if (ready && !j->stopped) j->go();
        }
        ended |= j->stopped;
    }
    if (!ended) return;
    for (std::size_t i = 0; i < _jobs.size(); ++i)
        if (!_jobs[i]->stopped) {
            if (kept != i) _jobs[kept] = std::move(_jobs[i]);
            ++kept;
        }
    _jobs.resize(kept);
}

void Frames::stepStreams() { ticks.next(delta); }

} // namespace engine
