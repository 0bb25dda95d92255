#pragma once
#include "engine/stream.hpp"

namespace engine {

// Where streams come from. See also `Subject`, `Once` and `ReactiveProperty`.

template <class T> Observable<T> just(T value) {
    return detail::make([value = std::move(value)](detail::Link& to) { to.send(&value), to.done(); });
}
template <class T = Unit> Observable<T> nothing() {
    return detail::make([](detail::Link& to) { to.done(); });
}
template <class T = Unit, class E> Observable<T> failure(E error) {
    return detail::make([e = std::make_exception_ptr(std::move(error))](detail::Link& to) { to.fail(e); });
}
/// Asks `f` for the stream at each subscription.
template <class F> auto defer(F f) {
    return std::invoke_result_t<F&>(
        detail::make([f = std::move(f)](detail::Link& to) mutable { f().source()->open(to); }));
}

// Time

/// Once, after so many seconds of game time, or of the player's.
inline Observable<Unit> after(double seconds) { return detail::after(seconds, true); }
inline Observable<Unit> afterUnscaled(double seconds) { return detail::after(seconds, false); }
inline Observable<Unit> afterFrames(int count) { return detail::afterFrames(count); }
/// 0, 1, 2 …, one each `seconds`, the first after `first` seconds.
inline Observable<int> every(double seconds, double first) { return detail::every(seconds, first); }
inline Observable<int> every(double seconds) { return detail::every(seconds, seconds); }
/// Each frame's seconds, from the next frame on.
inline Observable<double> everyFrame() { return detail::everyFrame(true); }
inline Observable<double> everyUnscaledFrame() { return detail::everyFrame(false); }
/// Once, when `test` holds: at once when it does already, else looked at each frame.
inline Observable<Unit> when(Function<bool()> test) { return detail::when(std::move(test)); }

// Several

namespace detail {
template <class T> std::vector<SourceRef> sources(const std::vector<Observable<T>>& all) {
    std::vector<SourceRef> list;
    for (auto& one : all) list.push_back(one.source());
    return list;
}
template <class... T> Observable<std::tuple<T...>> together(bool latest, const Observable<T>&... all) {
    return joined(
        {all.source()...}, {&keep<T>...},
        [](const BoxRef* values, Link& down) {
            const std::tuple<T...> told = [&]<std::size_t... i>(std::index_sequence<i...>) {
                return std::tuple<T...>(*static_cast<const T*>(values[i]->value)...);
            }(std::index_sequence_for<T...>());
            down.send(&told);
        },
        latest);
}
} // namespace detail

/// All at once, each value as it comes. Ends with the last of them, or with the first failure.
template <class T> Observable<T> merge(const std::vector<Observable<T>>& all) {
    return detail::merged(detail::sources(all));
}
/// One after another.
template <class T> Observable<T> chain(const std::vector<Observable<T>>& all) {
    return detail::chained(detail::sources(all));
}
/// The first that tells a value or ends; the others are dropped.
template <class T> Observable<T> race(const std::vector<Observable<T>>& all) {
    return detail::raced(detail::sources(all));
}
/// All at once; when the last has ended, the last value of each in their order, `T{}` for one that told none.
template <class T> Observable<std::vector<T>> all(const std::vector<Observable<T>>& all) {
    return detail::collected(detail::sources(all), &detail::keep<T>,
                             [count = all.size()](const detail::BoxRef* last, detail::Link& down) {
                                 std::vector<T> values(count);
                                 for (std::size_t i = 0; i < count; ++i)
                                     if (last[i]) values[i] = *static_cast<const T*>(last[i]->value);
                                 down.send(&values);
                             });
}
/// The newest value of each, told whenever one of them changes, as soon as all have one:
/// `combineLatest(hp, name).subscribe(this, [](int hp, const std::string& name) { … })`.
template <class... T> Observable<std::tuple<T...>> combineLatest(const Observable<T>&... all) {
    return detail::together(true, all...);
}
/// The first values of all together, then the second ones …
template <class... T> Observable<std::tuple<T...>> zip(const Observable<T>&... all) {
    return detail::together(false, all...);
}

// Your own

/// Where the maker of a stream tells its values. Copy it freely; when nobody listens any more, it does nothing.
template <class T> class Out {
public:
    explicit Out(detail::Link& link) : _link(&link) {}
    void operator()(const T& value) const { _link->send(&value); }
    void done() const { _link->done(); }
    void fail(const Error& error) const { _link->fail(error); }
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
void runInto(Link& to, Routine);
} // namespace detail
/// A stream from a routine: `stream<int>([](Out<int> out) -> Routine { out(1); co_await nextFrame(); out(2); })`.
/// The lambda stays as long as its routine runs, whether or not anyone still holds the stream.
template <class T, class F> Observable<T> stream(F f) {
    return detail::make([f = std::make_shared<F>(std::move(f))](detail::Link& to) {
        detail::runInto(to, [](std::shared_ptr<F> f, Out<T> out) -> Routine { co_await (*f)(out); }(f, Out<T>(to)));
    });
}

namespace detail {
template <class T> T valueOf(const Task<T>&);
template <class T> Routine tell(Task<T> task, Out<T> out) { out(co_await task); }
} // namespace detail
/// The same from a routine that gives one value: `stream([id] { return load(id); })` with `Task<Sprite> load(int id)`.
template <class F> auto stream(F f) {
    using T = decltype(detail::valueOf(f()));
    return stream<T>([f = std::move(f)](Out<T> out) mutable { return detail::tell(f(), std::move(out)); });
}

template <class T> Observable<T> Observable<T>::startWith(T value) const { return just(std::move(value)).then(*this); }

} // namespace engine
