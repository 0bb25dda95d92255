#pragma once
#include "engine/job.hpp"
#include <optional>

namespace engine {

namespace detail {
template <class T> struct Promise;
} // namespace detail

/// What takes frames, written top to bottom: a function that gives a `Routine` (or a `Task<int>`, with its result) and
/// uses `co_await`. It does nothing until it is awaited, or `run` on an owner.
/// Take parameters by value: a reference may be gone by the next frame.
template <class T> class [[nodiscard]] Task {
public:
    using promise_type = detail::Promise<T>;
    explicit Task(detail::Call* call) : _call(call) {}
    Task(Task&& other) noexcept : _call(std::exchange(other._call, nullptr)) {}
    ~Task() {
        if (_call && !_call->job) _call->self.destroy();
    }

    bool await_ready() const noexcept { return false; }
    template <class P> void await_suspend(std::coroutine_handle<P> from) { _call->enter(from.promise(), &_call); }
    /// The result, or what the routine threw. When its object was destroyed meanwhile, a `Routine` ends like any other
    /// and a result that will never come throws `Gone`.
    T await_resume();

private:
    friend class Owner;
    detail::Call* _call;
};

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
    template <class P> void await_suspend(std::coroutine_handle<P> from) {
        from.promise().job->wait([](void* self, Frames&) { return !*static_cast<Running*>(self); }, this);
    }
    void await_resume() {}

private:
    Rc<detail::Job> _job;
};

namespace detail {

struct Final {
    bool await_ready() noexcept { return false; }
    template <class P> void await_suspend(std::coroutine_handle<P> h) noexcept { h.promise().leave(); }
    void await_resume() noexcept {}
};

template <class T> struct PromiseBase : Call {
    PromiseBase() = default;
    /// The compiler hands in the object whose member the routine is.
    /// (A plain `Owner&` would not do: a lambda's type is incomplete here.)
    template <class Self, class... A> explicit PromiseBase(Self& self, A&...) { bindTo(&self); }

    Task<T> get_return_object() {
        self = std::coroutine_handle<Promise<T>>::from_promise(static_cast<Promise<T>&>(*this));
        return Task<T>(this);
    }
    std::suspend_always initial_suspend() noexcept { return {}; }
    Final final_suspend() noexcept { return {}; }
    void unhandled_exception() { error = std::current_exception(); }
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

template <class T> T Task<T>::await_resume() {
    if (!_call) {
        if constexpr (std::is_void_v<T>)
            return;
        else
            throw Gone();
    }
    struct Destroyed {
        std::coroutine_handle<> coroutine;
        ~Destroyed() { coroutine.destroy(); }
    } atEnd{_call->self};
    if (_call->error) std::rethrow_exception(_call->error);
    if constexpr (!std::is_void_v<T>) return std::move(*static_cast<promise_type*>(_call)->value);
}

template <class F> Running Owner::run(F lambda) {
    return run([](F kept) -> Routine { co_await kept(); }(std::move(lambda)));
}

} // namespace engine
