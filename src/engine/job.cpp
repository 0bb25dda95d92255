#include "engine/job.hpp"
#include "engine/frames.hpp"
#include "engine/log.hpp"

namespace engine::detail {

void Call::enter(Call& from, Call** at) {
    caller = &from, place = at, job = from.job;
    job->top = this;
    if (cut) job->cutAt(*this);
}

void Call::leave() noexcept {
    job->top = caller;
    if (caller) job->finished = this; // the caller takes the result and destroys it
}

Call::~Call() {
    if (place) *place = nullptr;
    if (job && job->finished == this) job->finished = nullptr;
}

void Call::ownerEnds() {
    cut = true;
    if (job) job->cutAt(*this);
}

static bool never(void*, Frames&) { return false; }

void Job::waitForFrameEnd() {
    wait(&never, nullptr);
    frames.addToEnd(this);
}
bool Job::waitsForFrameEnd() const { return !stopped && _waiting && _ready == &never; }

/// A loop, not calls: a thousand routines that end at once must not fill the stack.
void Job::go(unsigned frame) {
    _running = true, _waiting = false, _since = frame;
    while (top && !_waiting && !stopped) {
        Call* call = top;
        call->self.resume();
        if (!top) { // the first routine has ended
            if (call->error) report(call->error);
            call->self.destroy();
            stopped = true;
        } else if (_hasCut)
            dropCut();
    }
    _running = false;
    if (stopped) stop();
}

/// The test may end its own routine, which then stays until the test has returned.
bool Job::ask() {
    bool over = true;
    _running = true;
    try {
        over = _ready(_with, frames);
    } catch (...) {
        _error = std::current_exception();
    }
    _running = false;
    if (stopped)
        stop();
    else if (_hasCut)
        dropCut();
    else
        return over;
    return false;
}

void Job::rethrow() {
    if (_error) std::rethrow_exception(std::exchange(_error, nullptr));
}

void Job::cutAt(Call& call) {
    call.cut = _hasCut = true;
    if (!_running) dropCut();
}

void Job::dropCut() {
    _hasCut = false;
    Call* lowest = nullptr;
    for (Call* c = top; c; c = c->caller)
        if (c->cut) lowest = c;
    if (!lowest) return;
    for (Call* caller = lowest->caller; top != caller;) pop();
    wait(nullptr, nullptr);
    _since = frames.frame;
    if (!top) stopped = true;
}

void Job::stop() {
    stopped = true;
    unbind();
    if (_running) return;
    while (top) pop();
}

void Job::pop() {
    if (finished) finished->self.destroy();
    Call* call = top;
    top = call->caller;
    call->self.destroy();
}

} // namespace engine::detail
