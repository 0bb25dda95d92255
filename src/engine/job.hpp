#pragma once
// How routines run. Game code includes engine/routine.hpp.
#include "engine/owner.hpp"
#include <coroutine>

namespace engine::detail {

class Job;

/// One call of a routine, kept in its coroutine. It is bound to the owner whose member it is, and ends with it,
/// whoever awaits it.
struct Call : Bound {
    Call() = default;
    ~Call();

    /// Begins inside `from`, which keeps this call at `place` until it has taken the result.
    void enter(Call& from, Call** place);
    /// The routine has reached its end.
    void leave() noexcept;
    void ownerEnds() override;
    void bindTo(const Owner* owner) { bind(const_cast<Owner&>(*owner)); }
    void bindTo(const void*) {}

    std::coroutine_handle<> self;
    Call* caller = nullptr;
    Call** place = nullptr;
    Job* job = nullptr;
    std::exception_ptr error;
    bool cut = false; ///< its owner has ended
};

/// A started routine with all that it awaits: a stack of calls, of which the top one runs or waits.
class Job final : public Counted, public Bound {
public:
    /// Asks whether a wait is over.
    using Ready = bool (*)(void* wait, Frames&);

    Job(Frames& f, Call* first) : frames(f), top(first) {}
    ~Job() { stop(); }

    /// Runs until something waits or all is done. Whoever calls this holds the job.
    void go(unsigned frame);
    /// The running call waits. It goes on once `ready` says so; without one, in the next frame.
    void wait(Ready ready, void* with) { _ready = ready, _with = with, _waiting = true; }
    /// The top call goes on at the end of the frame, after everything was drawn.
    void waitForFrameEnd();
    bool waitsForFrameEnd() const;
    /// In each frame: goes on when the wait is over. A wait that began in this frame isn't.
    void step(unsigned frame) {
        if (!stopped && _since != frame && (!_ready || ask()) && !stopped) go(frame);
    }
    /// Ends it all, now or as soon as the code that runs has reached its next wait.
    void stop();
    /// Ends a call and all that it awaits; whoever awaits it goes on in the next frame.
    void cutAt(Call& call);
    /// Throws into the routine what the test of its wait threw.
    void rethrow();

    Frames& frames;
    Call* top;
    Call* finished = nullptr; ///< has ended, and its caller hasn't yet taken the result
    bool stopped = false;

private:
    bool ask();
    void dropCut();
    void pop();
    void ownerEnds() override { stop(); }

    Ready _ready = nullptr;
    void* _with = nullptr;
    unsigned _since = 0; ///< the frame in which it ran last
    std::exception_ptr _error;
    bool _running = false, _waiting = false, _hasCut = false;
};

} // namespace engine::detail
