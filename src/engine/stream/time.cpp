#include "engine/frames.hpp"
#include "engine/stream/operators.hpp"

namespace engine::detail {

Ticking::Ticking(Link* down) : Link(down), _since(frames.frame) {}
void Ticking::begin() { frames.ticks.source()->open(*this); }
void Ticking::onNext(const void*) {
    if (frames.frame != _since) tick();
}

/// Three times 0.1 is over after 0.3.
static constexpr double almostNone = 1e-9;

template <class T, class... A> static SourceRef ticking(A... a) {
    return make([a...](Link& to) { Rc<T>(new T(&to, a...))->begin(); });
}

SourceRef after(double seconds, bool scaled) {
    struct Timer : Ticking {
        Timer(Link* d, double t, bool scaled) : Ticking(d), left(t), scaled(scaled) {}
        void tick() override {
            left -= scaled ? frames.delta : frames.unscaledDelta;
            if (left > almostNone) return;
            Unit unit;
            down->send(&unit);
            done();
        }
        double left;
        bool scaled;
    };
    return ticking<Timer>(seconds, scaled);
}

SourceRef afterFrames(int count) {
    struct Counter : Ticking {
        Counter(Link* d, int n) : Ticking(d), left(n) {}
        void tick() override {
            if (--left > 0) return;
            Unit unit;
            down->send(&unit);
            done();
        }
        int left;
    };
    return ticking<Counter>(count);
}

SourceRef every(double seconds, double first) {
    struct Beat : Ticking {
        Beat(Link* d, double t, double first) : Ticking(d), interval(t), left(first) {}
        /// At most once a frame: who was away doesn't get all that it missed at once.
        void tick() override {
            left -= frames.delta;
            if (left > almostNone) return;
            left += interval;
            if (left <= almostNone) left = interval;
            int number = count++;
            down->send(&number);
        }
        double interval, left;
        int count = 0;
    };
    return ticking<Beat>(seconds, first);
}

SourceRef everyFrame(bool scaled) {
    struct Each : Ticking {
        Each(Link* d, bool scaled) : Ticking(d), scaled(scaled) {}
        void tick() override { down->send(scaled ? &frames.delta : &frames.unscaledDelta); }
        bool scaled;
    };
    return ticking<Each>(scaled);
}

SourceRef when(Function<bool()> test) {
    using Test = Common<Function<bool()>>;
    struct Ask : Ticking {
        Ask(Link* d, Test t) : Ticking(d), test(std::move(t)) {}
        void tick() override {
            if (!test()) return;
            Unit unit;
            down->send(&unit);
            done();
        }
        Test test;
    };
    return make([test = Test(std::move(test))](Link& to) {
        Rc<Ask> ask(new Ask(&to, test));
        ask->tick();
        if (!ask->closed) ask->begin();
    });
}

SourceRef delayed(SourceRef up, SourceRef timer, Keep keep) {
    return flattened(
        up,
        [timer, keep](const void* value) {
            return mapped(timer, [kept = keep(value)](const void*, Link& down) { down.send(kept->value); });
        },
        false);
}

SourceRef timedOut(SourceRef up, double seconds) {
    struct Watched : Link {
        struct Watch : Ticking {
            using Ticking::Ticking;
            void tick() override {
                auto& watched = static_cast<Watched&>(*down);
                watched.left -= frames.delta;
                if (watched.left <= almostNone) watched.fail(std::make_exception_ptr(TimeOut()));
            }
        };
        Watched(Link* d, double t) : Link(d), allowed(t), left(t) {}
        void onNext(const void* value) override {
            left = allowed;
            down->send(value);
        }
        double allowed, left;
    };
    return make([up, seconds](Link& to) {
        Rc<Link> values(new Watched(&to, seconds));
        Rc<Watched::Watch>(new Watched::Watch(values.get()))->begin();
        up->open(*values);
    });
}

SourceRef throttled(SourceRef up, double seconds) {
    return staged(up, [seconds] {
        return Stage{[seconds, open = -1.0](const void* value, Link& down) mutable {
                         if (down.frames.time < open - almostNone) return;
                         open = down.frames.time + seconds;
                         down.send(value);
                     },
                     {}};
    });
}

SourceRef sampled(SourceRef up, int count, Keep keep) {
    struct Sampled : Link {
        struct Clock : Ticking {
            using Ticking::Ticking;
            void tick() override { Rc<Sampled>(&static_cast<Sampled&>(*down))->frame(); }
        };
        Sampled(Link* d, int n, Keep k) : Link(d), interval(n), left(n), keep(k) {}
        void onNext(const void* value) override { newest = keep(value); }
        void onDone() override { upDone = true; }
        void frame() {
            if (--left > 0) return;
            left = interval;
            if (BoxRef value = std::exchange(newest, {})) down->send(value->value);
            if (upDone && !closed) Link::onDone();
        }
        int interval, left;
        Keep keep;
        BoxRef newest;
        bool upDone = false;
    };
    return make([up, count, keep](Link& to) {
        Rc<Sampled> values(new Sampled(&to, count, keep));
        Rc<Sampled::Clock>(new Sampled::Clock(values.get()))->begin();
        up->open(*values);
    });
}

} // namespace engine::detail
