#pragma once
#include "engine/owner.hpp"
#include <coroutine>
#include <optional>

namespace engine {

namespace detail {

class Job;

/// What every routine's frame keeps: who awaits it, and the owner whose member it is.
struct Frame : Bound {
    Frame() = default;
    ~Frame();
    void enter(Frame& from, Frame** slot);
    void leave() noexcept;
    void ownerEnds() override;
    void bindTo(const Owner* o) { bind(const_cast<Owner&>(*o)); }
    void bindTo(const void*) {}
    void unhandled_exception() { error = std::current_exception(); }

    std::coroutine_handle<> self;
    Frame* caller = nullptr;
    Frame** awaiter = nullptr;
    Job* job = nullptr;
    std::exception_ptr error;
    bool cut = false;
};

/// A started routine with all that it awaits.
class Job final : public Counted, public Bound {
public:
    using Ready = bool (*)(void* wait, Frames&);
    Job(Frames& f, Frame* first) : frames(f), top(first) {}
    ~Job() { stop(); }
    void go();
    bool ask();
    void wait(Ready ready, void* with);
    void stop();
    void cutAt(Frame* frame);
    void dropCut();
    void pop();
    void rethrow() {
        if (error) std::rethrow_exception(std::exchange(error, nullptr));
    }
    void ownerEnds() override { stop(); }

    Frames& frames;
    Frame* top;
    Frame* finished = nullptr;
    Ready ready = nullptr;
    void* with = nullptr;
    unsigned since = 0;
    std::exception_ptr error; ///< thrown by the test of a wait, handed to the routine that waits
    bool running = false, waiting = false, stopped = false, cuts = false;
};

struct Final {
    bool await_ready() noexcept { return false; }
    template <class P> void await_suspend(std::coroutine_handle<P> h) noexcept { h.promise().leave(); }
    void await_resume() noexcept {}
};

template <class T> struct Promise;
template <class T> struct PromiseBase : Frame {
    PromiseBase() = default;
    /// A routine that is a member of an owner ends with it, whoever awaits it.
    /// (g++ 12 matches no plain `Owner&` here, and a lambda's type is incomplete.)
    template <class S, class... A> explicit PromiseBase(S& self, A&...) { bindTo(&self); }
    Task<T> get_return_object();
    std::suspend_always initial_suspend() noexcept { return {}; }
    Final final_suspend() noexcept { return {}; }
};
template <class T> struct Promise : PromiseBase<T> {
    using PromiseBase<T>::PromiseBase;
    void return_value(T v) { value = std::move(v); }
    std::optional<T> value;
};
template <> struct Promise<void> : PromiseBase<void> {
    using PromiseBase<void>::PromiseBase;
    void return_void() {}
};

} // namespace detail

/// What takes frames, written top to bottom. Await it, or `run` it on an owner; it does nothing before.
template <class T> class [[nodiscard]] Task {
public:
    using promise_type = detail::Promise<T>;
    explicit Task(detail::Frame* f) : _frame(f) {}
    Task(Task&& o) noexcept : _frame(std::exchange(o._frame, nullptr)) {}
    ~Task() {
        if (_frame && !_frame->job) _frame->self.destroy();
    }
    bool await_ready() const noexcept { return false; }
    template <class P> void await_suspend(std::coroutine_handle<P> from) { _frame->enter(from.promise(), &_frame); }
    T await_resume() {
        if (!_frame) { // its object was destroyed meanwhile
            if constexpr (std::is_void_v<T>)
                return;
            else
                throw Gone();
        }
        struct End {
            std::coroutine_handle<> h;
            ~End() { h.destroy(); }
        } end{_frame->self};
        if (_frame->error) std::rethrow_exception(_frame->error);
        if constexpr (!std::is_void_v<T>) return std::move(*static_cast<promise_type*>(_frame)->value);
    }

private:
    friend class Owner;
    detail::Frame* _frame;
};

template <class T> Task<T> detail::PromiseBase<T>::get_return_object() {
    this->self = std::coroutine_handle<Promise<T>>::from_promise(static_cast<Promise<T>&>(*this));
    return Task<T>(this);
}

/// A started routine: ask whether it still runs, stop it, or await its end.
class Running {
public:
    Running() = default;
    explicit Running(detail::Job* job) : _job(job) {}
    explicit operator bool() const { return _job && !_job->stopped; }
    void stop() {
        if (_job) _job->stop();
    }
    bool await_ready() const { return !*this; }
    template <class P> void await_suspend(std::coroutine_handle<P> h) {
        h.promise().job->wait([](void* w, Frames&) { return !*static_cast<Running*>(w); }, this);
    }
    void await_resume() {}

private:
    Rc<detail::Job> _job;
};

template <class F> Running Owner::run(F lambda) {
    return run([](F kept) -> Routine { co_await kept(); }(std::move(lambda)));
}

/// Waits that are looked at once a frame, the first time in the next one.
template <class Test> struct Until {
    Test test;
    detail::Job* job = nullptr;
    bool await_ready() { return test(); }
    template <class P> void await_suspend(std::coroutine_handle<P> h) {
        job = h.promise().job;
        job->wait([](void* w, Frames&) -> bool { return static_cast<Until*>(w)->test(); }, this);
    }
    void await_resume() {
        if (job) job->rethrow();
    }
};
/// Goes on once `test` holds: at once when it holds already.
template <class Test> Until<Test> until(Test test) { return {std::move(test)}; }

struct NextFrame {
    bool await_ready() { return false; }
    template <class P> void await_suspend(std::coroutine_handle<P> h) { h.promise().job->wait(nullptr, nullptr); }
    void await_resume() {}
};
inline NextFrame nextFrame() { return {}; }

struct Seconds {
    double left;
    bool await_ready() { return left <= 0; }
    template <class P> void await_suspend(std::coroutine_handle<P> h) { h.promise().job->wait(&passed, this); }
    void await_resume() {}
    static bool passed(void* w, Frames& f);
};
/// Waits by the scaled game time. None or less goes on at once.
inline Seconds seconds(double t) { return {t}; }

} // namespace engine
