#pragma once
#include "engine/routine.hpp"
#include "engine/stream/operators.hpp"
#include <optional>
#include <tuple>
#include <vector>

namespace engine {

/// The value of a stream that only says that something happened.
struct Unit {
    bool operator==(const Unit&) const = default;
};

struct TimeOut : std::exception {
    const char* what() const noexcept override { return "time-out"; }
};

template <class T> class Observable;

namespace detail {

template <class V> struct IsTuple : std::false_type {};
template <class... V> struct IsTuple<std::tuple<V...>> : std::true_type {};

/// Calls a handler that may leave out its argument, or take the parts of a tuple one by one.
template <class F, class T> decltype(auto) call(F& f, const T& value) {
    if constexpr (std::is_invocable_v<F&, const T&>)
        return f(value);
    else if constexpr (IsTuple<T>::value)
        return std::apply(f, value);
    else
        return f();
}
template <class F, class T> using Called = std::decay_t<decltype(call(std::declval<F&>(), std::declval<const T&>()))>;

template <class T, class F> Next untyped(F f) {
    return [f = std::move(f)](const void* value) mutable { call(f, *static_cast<const T*>(value)); };
}

} // namespace detail

/// What `subscribe` gives: end it before its owner does, or let it be.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(Rc<detail::Link> link) : _link(std::move(link)) {}
    void end() {
        if (_link) _link->close();
    }
    explicit operator bool() const { return _link && !_link->closed; }

private:
    Rc<detail::Link> _link;
};

/// Values over time, or work that runs anew at each subscription.
///
/// Nothing happens before someone subscribes. Handlers run on the main thread, in the order of their subscriptions, and
/// fall silent when their owner ends. They may leave out the value. Where a routine is shorter than a chain, write the
/// routine: `co_await` takes a stream too, and gives its last value, or none.
template <class T> class Observable {
public:
    using Value = T;
    Observable(detail::SourceRef source) : _source(std::move(source)) {}

    // Listen

    /// Hears the values until `owner` ends. What the stream fails with goes to the log; so does what the handler
    /// throws, and the next value comes as ever.
    template <class F> Subscription subscribe(Owner* owner, F next) const {
        return Subscription(detail::subscribe(*owner, _source, detail::untyped<T>(std::move(next))));
    }
    /// With a handler for errors, which also hears what `next` throws. Then the stream has ended.
    template <class F>
    Subscription subscribe(Owner* owner, F next, Function<void(const Error&)> fail, Function<void()> done = {}) const {
        return Subscription(detail::subscribe(*owner, _source, detail::untyped<T>(std::move(next)),
                                              std::make_unique<detail::Ends>(std::move(fail), std::move(done))));
    }
    Subscription subscribe(Owner* owner) const { return Subscription(detail::subscribe(*owner, _source, {})); }
    /// For work of the engine that has no owner.
    template <class F> Subscription subscribe(Frames& frames, F next) const {
        return Subscription(detail::subscribe(frames, _source, detail::untyped<T>(std::move(next))));
    }

    // Each value

    template <class F> auto map(F f) const {
        using U = detail::Called<F, T>;
        return Observable<U>(detail::mapped(_source, [f = std::move(f)](const void* v, detail::Link& down) mutable {
            const U mapped = detail::call(f, of(v));
            down.send(&mapped);
        }));
    }
    Observable<Unit> asUnit() const {
        return map([] { return Unit(); });
    }
    template <class F> Observable filter(F test) const {
        return detail::mapped(_source, [test = std::move(test)](const void* v, detail::Link& down) mutable {
            if (detail::call(test, of(v))) down.send(v);
        });
    }
    /// Only values that are there: for handles, pointers and optional ones.
    Observable notNone() const {
        return filter([](const T& v) { return bool(v); });
    }
    /// Only values that differ from the one before.
    Observable distinct() const {
        return remembering<T>([last = std::optional<T>()](const T& v, detail::Link& down) mutable {
            if (last && *last == v) return;
            last = v;
            down.send(&v);
        });
    }
    /// Each value with the one before it, from the second on.
    Observable<std::tuple<T, T>> pairwise() const {
        return remembering<std::tuple<T, T>>([last = std::optional<T>()](const T& v, detail::Link& down) mutable {
            auto before = std::exchange(last, v);
            if (!before) return;
            const std::tuple<T, T> both(std::move(*before), v);
            down.send(&both);
        });
    }
    /// What `f(sum, value)` has made of all values so far, told with each.
    template <class S, class F> Observable<S> scan(S first, F f) const {
        return remembering<S>([sum = std::move(first), f = std::move(f)](const T& v, detail::Link& down) mutable {
            sum = f(sum, v);
            const S told = sum;
            down.send(&told);
        });
    }
    /// Each value begins a stream; all of them are heard.
    template <class F> auto flatMap(F f) const { return flat(std::move(f), false); }
    /// Each value begins a stream and ends the one before.
    template <class F> auto switchMap(F f) const { return flat(std::move(f), true); }

    // How many

    Observable take(int count) const { return detail::taken(_source, count); }
    Observable first() const { return take(1); }
    template <class F> Observable takeWhile(F test) const {
        return remembering<T>([test = std::move(test)](const T& v, detail::Link& down) mutable {
            detail::call(test, v) ? down.send(&v) : down.done();
        });
    }
    template <class U> Observable takeUntil(const Observable<U>& stop) const {
        return detail::takenUntil(_source, stop.source());
    }
    Observable skip(int count) const { return detail::skipped(_source, count); }
    template <class U> Observable skipUntil(const Observable<U>& start) const {
        return detail::skippedUntil(_source, start.source());
    }
    /// Only the last value, when the stream ends.
    Observable last() const { return detail::last(_source, &detail::keep<T>); }
    /// All values at once, when the stream ends.
    Observable<std::vector<T>> collect() const {
        return detail::staged(_source, [] {
            detail::Common all{std::vector<T>()};
            return detail::Stage{[all](const void* v, detail::Link&) { (*all).push_back(of(v)); },
                                 [all](detail::Link& down) { down.send(&*all); }};
        });
    }

    // When

    /// Tells each value later.
    Observable delay(double seconds) const {
        return detail::delayed(_source, detail::after(seconds, true), &detail::keep<T>);
    }
    Observable delayFrames(int count) const {
        return detail::delayed(_source, detail::afterFrames(count), &detail::keep<T>);
    }
    /// Subscribes later.
    Observable startAfter(double seconds) const {
        return detail::flattened(
            detail::after(seconds, true), [source = _source](const void*) { return source; }, false);
    }
    /// After a value, none for so long: the first tap counts, the hasty next ones don't.
    Observable throttle(double seconds) const { return detail::throttled(_source, seconds); }
    /// Every so many frames, the newest value, when there is a new one.
    Observable sample(int frames) const { return detail::sampled(_source, frames, &detail::keep<T>); }
    /// Fails with `TimeOut` when no new value comes for so long.
    Observable timeout(double seconds) const { return detail::timedOut(_source, seconds); }

    // The end

    /// Goes on with another stream when this one has ended.
    Observable then(const Observable& next) const { return detail::chained({_source, next.source()}); }
    Observable startWith(T value) const;
    /// Begins anew after a failure, `times` times (-1: without end), `delay` seconds later.
    Observable retry(int times = -1, double delay = 0) const { return detail::again(_source, times, delay, true); }
    /// Begins anew after its end, `times` more times.
    Observable repeat(int times = -1) const { return detail::again(_source, times, 0, false); }
    /// Goes on with another stream, `f(error)`, after an error of class E.
    template <class E, class F> Observable recover(F f) const {
        return detail::recovered(_source, [f = std::move(f)](const Error& error) -> detail::SourceRef {
            try {
                std::rethrow_exception(error);
            } catch (const E& e) {
                return Observable(f(e)).source();
            } catch (...) {
                return {};
            }
        });
    }

    // Beside it: these change nothing

    template <class F> Observable tap(F f) const {
        return detail::tapped(_source, {.next = detail::untyped<T>(std::move(f))});
    }
    Observable onBegin(Function<void()> f) const { return detail::tapped(_source, {.begin = std::move(f)}); }
    Observable onError(Function<void(const Error&)> f) const { return detail::tapped(_source, {.fail = std::move(f)}); }
    Observable onDone(Function<void()> f) const { return detail::tapped(_source, {.done = std::move(f)}); }
    /// Runs at the end, whichever it is: done, failed or no longer wanted.
    Observable finally(Function<void()> f) const { return detail::tapped(_source, {.end = std::move(f)}); }

    /// One run for all who listen, as long as anyone does.
    Observable share() const { return detail::shared(_source); }

    const detail::SourceRef& source() const { return _source; }

protected:
    static const T& of(const void* value) { return *static_cast<const T*>(value); }

    /// `step` remembers something: each subscription gets its own copy.
    template <class U, class F> Observable<U> remembering(F step) const {
        return detail::staged(_source, [step = std::move(step)] {
            return detail::Stage{[mine = step](const void* v, detail::Link& down) mutable { mine(of(v), down); }, {}};
        });
    }
    template <class F> auto flat(F f, bool latestOnly) const {
        using Inner = detail::Called<F, T>;
        return Observable<typename Inner::Value>(detail::flattened(
            _source, [f = std::move(f)](const void* v) mutable { return detail::call(f, of(v)).source(); },
            latestOnly));
    }
    detail::SourceRef _source;
};

/// `co_await stream`: its last value, or none. Throws what it fails with.
template <class T> class Awaited {
public:
    explicit Awaited(detail::SourceRef source) : _source(std::move(source)) {}
    Awaited(const Awaited&) = delete;
    ~Awaited() { _running.end(); }

    bool await_ready() { return false; }
    template <class P> bool await_suspend(std::coroutine_handle<P> from) {
        detail::Job& job = *from.promise().job;
        _running = Subscription(detail::subscribe(
            job.frames, _source, [this](const void* value) { _last = *static_cast<const T*>(value); },
            std::make_unique<detail::Ends>([this](const Error& error) { _error = error, _ended = true; },
                                           [this] { _ended = true; })));
        if (!_ended) job.wait([](void* self, Frames&) { return static_cast<Awaited*>(self)->_ended; }, this);
        return !_ended;
    }
    std::optional<T> await_resume() {
        if (_error) std::rethrow_exception(_error);
        return std::move(_last);
    }

private:
    detail::SourceRef _source;
    Subscription _running;
    std::optional<T> _last;
    Error _error;
    bool _ended = false;
};
template <class T> Awaited<T> operator co_await(const Observable<T>& o) { return Awaited<T>(o.source()); }

} // namespace engine

#include "engine/sources.hpp"
#include "engine/subject.hpp"
