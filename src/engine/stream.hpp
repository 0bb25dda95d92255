#pragma once
#include "engine/routine.hpp"
#include <vector>

namespace engine {

struct Unit {};
using Error = std::exception_ptr;
template <class T> class Observable;

namespace detail {

/// Calls a handler that may leave out its argument.
template <class F, class T> decltype(auto) call(F& f, const T& value) {
    if constexpr (std::is_invocable_v<F&, const T&>)
        return f(value);
    else
        return f();
}

/// One running subscription, or one step of its chain. The source above keeps it; values go down, closing goes up.
class Link : public Counted {
public:
    explicit Link(Frames& f) : frames(f) {}
    explicit Link(Link* down);
    virtual ~Link();
    Link(const Link&) = delete;

    void send(const void* value);
    void fail(const Error& e) {
        if (!closed) onFail(e);
    }
    void done() {
        if (!closed) onDone();
    }
    void close();

    Frames& frames;
    bool closed = false;

protected:
    virtual void onNext(const void* value) { down->send(value); }
    virtual void onFail(const Error& e);
    virtual void onDone();
    virtual void onClose() {}
    Rc<Link> down;

private:
    void leave();
    Link *_ups = nullptr, *_nextUp = nullptr;
};

/// The recipe of a stream: begins its work anew for each link.
struct Source : Counted {
    virtual ~Source() = default;
    virtual void open(Link& to) = 0;
};
using SourceRef = Rc<Source>;
using Recipe = Function<void(Link&)>;

// The operators, once for all types.
SourceRef make(Recipe open);
SourceRef mapped(SourceRef, Function<void(const void*, Link&)>);
SourceRef flattened(SourceRef, Function<SourceRef(const void*)>, bool latestOnly);
SourceRef merged(std::vector<SourceRef>);
SourceRef concatenated(std::vector<SourceRef>);
SourceRef taken(SourceRef, int n);
SourceRef takenUntil(SourceRef, SourceRef stop);
SourceRef timedOut(SourceRef, double t);
SourceRef again(SourceRef, int times, double delay, bool onError);
SourceRef caught(SourceRef, Function<SourceRef(const Error&)>);
SourceRef shared(SourceRef);
SourceRef tapped(SourceRef, Function<void(const void*)>, Function<void()> end);
SourceRef after(double t);
SourceRef produced(Function<Function<void()>(Link&)> begin);

struct Ends {
    Function<void(const Error&)> fail;
    Function<void()> done;
};
using Next = Function<void(const void*)>;
Rc<Link> subscribe(Owner& owner, const SourceRef&, Next, Ends* = nullptr);
Rc<Link> subscribe(Frames& frames, const SourceRef&, Next, Ends* = nullptr);

/// Those who listen to a subject. Subscribing, ending and telling inside a handler are safe.
class Hub : public Source {
public:
    void open(Link& to) override;
    void send(const void* value);
    void fail(const Error& e);
    void done();
    bool heard() const;
    bool ended = false;
    unsigned told = 0; ///< counts the values told
    bool newestOnly = false;
    Function<void(Link&)> greet;

private:
    void end(const Error* e);
    void tidy();
    std::vector<Rc<Link>> _links;
    Error _error;
    int _depth = 0;
};

} // namespace detail

/// What `subscribe` gives: end it before its owner does, or let it be.
class Subscription {
public:
    Subscription() = default;
    explicit Subscription(Rc<detail::Link> l) : _link(std::move(l)) {}
    void end() {
        if (_link) _link->close();
    }
    explicit operator bool() const { return _link && !_link->closed; }

private:
    Rc<detail::Link> _link;
};

/// Values over time, or work that runs anew at each subscription.
template <class T> class Observable {
public:
    using Value = T;
    Observable(detail::SourceRef s) : _source(std::move(s)) {}

    /// Hears the values until `owner` ends. An error that has no handler goes to the log.
    template <class F> Subscription subscribe(Owner* owner, F next) const {
        return Subscription(detail::subscribe(*owner, _source, untyped(std::move(next))));
    }
    template <class F>
    Subscription subscribe(Owner* owner, F next, Function<void(const Error&)> fail, Function<void()> done = {}) const {
        return Subscription(detail::subscribe(*owner, _source, untyped(std::move(next)),
                                              new detail::Ends{std::move(fail), std::move(done)}));
    }
    /// For work of the engine that has no owner: hears them until the subscription ends.
    template <class F> Subscription subscribe(Frames& frames, F next) const {
        return Subscription(detail::subscribe(frames, _source, untyped(std::move(next))));
    }
    Subscription subscribe(Owner* owner) const { return Subscription(detail::subscribe(*owner, _source, {})); }

    template <class F> auto map(F f) const {
        using U = std::decay_t<decltype(detail::call(f, std::declval<const T&>()))>;
        return Observable<U>(detail::mapped(_source, [f = std::move(f)](const void* v, detail::Link& down) mutable {
            const U u = detail::call(f, *static_cast<const T*>(v));
            down.send(&u);
        }));
    }
    template <class F> Observable filter(F test) const {
        return detail::mapped(_source, [test = std::move(test)](const void* v, detail::Link& down) mutable {
            if (test(*static_cast<const T*>(v))) down.send(v);
        });
    }
    /// Each value begins a stream; all of them are heard.
    template <class F> auto flatMap(F f) const { return flat(std::move(f), false); }
    /// Each value begins a stream and ends the one before.
    template <class F> auto switchMap(F f) const { return flat(std::move(f), true); }
    template <class F> Observable tap(F f) const { return detail::tapped(_source, untyped(std::move(f)), {}); }
    /// Runs at the end, whichever it is: done, failed or no longer wanted.
    Observable finally(Function<void()> f) const { return detail::tapped(_source, {}, std::move(f)); }
    Observable take(int n) const { return detail::taken(_source, n); }
    template <class U> Observable takeUntil(const Observable<U>& stop) const {
        return detail::takenUntil(_source, stop.source());
    }
    /// Fails with `TimeOut` when no new value comes for `t` seconds.
    Observable timeout(double t) const { return detail::timedOut(_source, t); }
    /// Begins anew after a failure, `times` times (-1: without end), `delay` seconds later.
    Observable retry(int times = -1, double delay = 0) const { return detail::again(_source, times, delay, true); }
    Observable repeat(int times = -1) const { return detail::again(_source, times, 0, false); }
    /// Goes on with another stream after an error of class E.
    template <class E, class F> Observable recover(F f) const {
        return detail::caught(_source, [f = std::move(f)](const Error& e) -> detail::SourceRef {
            try {
                std::rethrow_exception(e);
            } catch (const E& x) {
                return Observable(f(x)).source();
            } catch (...) {
                return {};
            }
        });
    }
    /// One run for all who listen, as long as anyone does.
    Observable share() const { return detail::shared(_source); }

    const detail::SourceRef& source() const { return _source; }

protected:
    template <class F> static detail::Next untyped(F f) {
        return [f = std::move(f)](const void* v) mutable { detail::call(f, *static_cast<const T*>(v)); };
    }
    template <class F> auto flat(F f, bool latest) const {
        using O = decltype(detail::call(f, std::declval<const T&>()));
        return Observable<typename O::Value>(detail::flattened(
            _source,
            [f = std::move(f)](const void* v) mutable { return detail::call(f, *static_cast<const T*>(v)).source(); },
            latest));
    }
    detail::SourceRef _source;
};

/// A stream that is told by hand.
template <class T = Unit> class Subject : public Observable<T> {
public:
    Subject() : Observable<T>(detail::SourceRef(new detail::Hub)) {}
    Subject(const Subject&) = delete;
    ~Subject() { done(); }
    void next(const T& value = {}) { hub().send(&value); }
    void fail(const Error& e) { hub().fail(e); }
    void done() { hub().done(); }
    /// Does anyone listen?
    bool heard() const { return static_cast<const detail::Hub&>(*this->_source).heard(); }

protected:
    detail::Hub& hub() { return static_cast<detail::Hub&>(*this->_source); }
};

/// A value that tells itself to each new listener at once, and afterwards only when it differs.
template <class T> class ReactiveProperty : public Subject<T> {
public:
    ReactiveProperty(T value = {}) : _value(std::move(value)) {
        this->hub().newestOnly = true;
        this->hub().greet = [this](detail::Link& l) { l.send(&_value); };
    }
    ~ReactiveProperty() {
        this->done();
        this->hub().greet = {};
    }
    const T& get() const { return _value; }
    operator const T&() const { return _value; }
    ReactiveProperty& operator=(T value) {
        if (!(_value == value)) {
            _value = std::move(value);
            this->hub().send(&_value);
        }
        return *this;
    }

private:
    T _value;
};

struct TimeOut : std::exception {
    const char* what() const noexcept override { return "time-out"; }
};

template <class T> Observable<T> just(T value) {
    return detail::make([value = std::move(value)](detail::Link& to) { to.send(&value), to.done(); });
}
template <class T = Unit> Observable<T> nothing() {
    return detail::make([](detail::Link& to) { to.done(); });
}
template <class T = Unit, class E> Observable<T> failure(E e) {
    return detail::make([e = std::make_exception_ptr(std::move(e))](detail::Link& to) { to.fail(e); });
}
/// Asks `f` for the stream at each subscription.
template <class F> auto defer(F f) {
    return std::invoke_result_t<F&>(
        detail::make([f = std::move(f)](detail::Link& to) mutable { f().source()->open(to); }));
}
template <class T> Observable<T> merge(std::vector<Observable<T>> all) {
    std::vector<detail::SourceRef> s;
    for (auto& o : all) s.push_back(o.source());
    return detail::merged(std::move(s));
}
/// One `Unit` after `t` seconds.
inline Observable<Unit> after(double t) { return detail::after(t); }

/// Where the maker of a stream tells its values. Copy it freely; when nobody listens any more, it does nothing.
template <class T> class Out {
public:
    explicit Out(detail::Link& l) : _link(&l) {}
    void operator()(const T& v) const { _link->send(&v); }
    void done() const { _link->done(); }
    void fail(const Error& e) const { _link->fail(e); }
    /// The clock of whoever listens.
    Frames& frames() const { return _link->frames; }

private:
    Rc<detail::Link> _link;
};
/// A stream from anything: `begin(out)` starts the work, and gives what stops it. That runs once, at whichever end.
template <class T, class F> Observable<T> produce(F begin) {
    return detail::produced(
        [begin = std::move(begin)](detail::Link& to) mutable -> Function<void()> { return begin(Out<T>(to)); });
}

namespace detail {
void runInto(Link& to, Routine r);
}
/// A stream from a routine: `stream<int>([](Out<int> out) -> Routine { out(1); co_await nextFrame(); out(2); })`.
template <class T, class F> Observable<T> stream(F f) {
    return detail::make([f = std::move(f)](detail::Link& to) mutable { detail::runInto(to, f(Out<T>(to))); });
}

/// `co_await stream`: its last value, or none. Throws what it fails with.
template <class T> class Awaited {
public:
    explicit Awaited(detail::SourceRef s) : _source(std::move(s)) {}
    Awaited(const Awaited&) = delete;
    ~Awaited() { _running.end(); }
    bool await_ready() { return false; }
    template <class P> bool await_suspend(std::coroutine_handle<P> h) {
        detail::Job& job = *h.promise().job;
        _running = Subscription(detail::subscribe(
            job.frames, _source, [this](const void* v) { _last = *static_cast<const T*>(v); },
            new detail::Ends{[this](const Error& e) { _error = e, _ended = true; }, [this] { _ended = true; }}));
        if (!_ended) job.wait([](void* w, Frames&) { return static_cast<Awaited*>(w)->_ended; }, this);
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
