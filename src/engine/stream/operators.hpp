#pragma once
// The operators, once for all types of values. engine/stream.hpp gives each its typed name and says what it does.
#include "engine/stream/link.hpp"

namespace engine::detail {

/// A stream that `open` begins for each link.
SourceRef make(Function<void(Link&)> open);
/// The same for work that must be stopped: `begin` gives what stops it, which runs once, at whichever end.
SourceRef produced(Function<Function<void()>(Link&)> begin);

SourceRef mapped(SourceRef, Function<void(const void* value, Link& down)>);
/// For operators that remember something: `begin` makes what one subscription does with its values.
struct Stage {
    Function<void(const void* value, Link& down)> next;
    Function<void(Link& down)> done; ///< before the end is told; may be none
};
SourceRef staged(SourceRef, Function<Stage()> begin);
struct Taps {
    Function<void()> begin{};
    Function<void(const void* value)> next{};
    Function<void(const Error&)> fail{};
    Function<void()> done{}, end{};
};
SourceRef tapped(SourceRef, Taps);

SourceRef flattened(SourceRef, Function<SourceRef(const void* value)>, bool latestOnly);
SourceRef merged(std::vector<SourceRef>);
SourceRef chained(std::vector<SourceRef>);
SourceRef raced(std::vector<SourceRef>);
/// `join` tells what belongs together: the latest value of each, or the first of each that wasn't yet told.
using Join = Function<void(const BoxRef* values, Link& down)>;
SourceRef joined(std::vector<SourceRef>, std::vector<Keep>, Join, bool latest);
/// `join` tells the last value of each, none for one that had none, when all have ended.
SourceRef collected(std::vector<SourceRef>, Keep, Join);

SourceRef taken(SourceRef, int count);
SourceRef takenUntil(SourceRef, SourceRef stop);
SourceRef skipped(SourceRef, int count);
SourceRef skippedUntil(SourceRef, SourceRef start);
SourceRef last(SourceRef, Keep);

SourceRef after(double seconds, bool scaled);
SourceRef afterFrames(int count);
SourceRef every(double seconds, double first);
SourceRef everyFrame(bool scaled);
SourceRef when(Function<bool()> test);
SourceRef delayed(SourceRef, SourceRef timer, Keep);
SourceRef timedOut(SourceRef, double seconds);
SourceRef throttled(SourceRef, double seconds);
SourceRef sampled(SourceRef, int frames, Keep);

SourceRef again(SourceRef, int times, double delay, bool onError);
SourceRef recovered(SourceRef, Function<SourceRef(const Error&)>);
SourceRef shared(SourceRef);

// For those who write an operator.

/// One thing for all who copy this: a recipe's function, which each of its subscriptions calls.
template <class T> class Common {
public:
    explicit Common(T thing) : _kept(new Kept{{}, std::move(thing)}) {}
    T& operator*() const { return _kept->thing; }
    template <class... A> decltype(auto) operator()(A&&... a) const { return _kept->thing(std::forward<A>(a)...); }

private:
    struct Kept : Counted {
        T thing;
    };
    Rc<Kept> _kept;
};

/// A stream whose values go through an `L`, made with these arguments for each subscription.
template <class L, class... A> SourceRef through(SourceRef up, A... a) {
    return make([up, a...](Link& to) {
        Rc<Link> link(new L(&to, a...));
        up->open(*link);
    });
}

/// Hears each frame from the one after its making, until it is closed.
class Ticking : public Link {
public:
    explicit Ticking(Link* down);
    void begin();

protected:
    virtual void tick() = 0;

private:
    void onNext(const void*) final;
    unsigned _since;
};

} // namespace engine::detail
