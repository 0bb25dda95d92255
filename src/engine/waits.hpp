#pragma once
#include "engine/routine.hpp"

namespace engine {

// What a routine can wait for: `co_await nextFrame();`. Each wait is looked at once a frame, the first time in the
// next.

template <class Test> struct Until {
    Test test;
    detail::Job* job = nullptr;
    bool await_ready() { return test(); }
    template <class P> void await_suspend(std::coroutine_handle<P> from) {
        job = from.promise().job;
        job->wait([](void* self, Frames&) -> bool { return static_cast<Until*>(self)->test(); }, this);
    }
    void await_resume() {
        if (job) job->rethrow();
    }
};
/// Goes on once `test` holds: at once when it holds already.
template <class Test> Until<Test> until(Test test) { return {std::move(test)}; }

struct NextFrame {
    bool await_ready() { return false; }
    template <class P> void await_suspend(std::coroutine_handle<P> from) { from.promise().job->wait(nullptr, nullptr); }
    void await_resume() {}
};
/// One whole frame.
inline NextFrame nextFrame() { return {}; }

struct Seconds {
    double left;
    bool scaled = true;
    bool await_ready() { return left <= 0; }
    template <class P> void await_suspend(std::coroutine_handle<P> from) { from.promise().job->wait(&passed, this); }
    void await_resume() {}
    static bool passed(void* self, Frames&);
};
/// By the game's clock, which can be slowed or halted. None or less goes on at once.
inline Seconds seconds(double time) { return {time, true}; }
/// By the player's clock.
inline Seconds unscaledSeconds(double time) { return {time, false}; }

struct FrameEnd {
    bool await_ready() { return false; }
    template <class P> void await_suspend(std::coroutine_handle<P> from) { from.promise().job->waitForFrameEnd(); }
    void await_resume() {}
};
/// The end of this frame, when all is drawn: to read back the picture.
inline FrameEnd frameEnd() { return {}; }

} // namespace engine
