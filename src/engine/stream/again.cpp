#include "engine/frames.hpp"
#include "engine/stream/operators.hpp"

namespace engine::detail {

/// A run that ended in the frame in which it began is followed in the next frame at the earliest: a stream that ends at
/// once can't stop the program.
SourceRef again(SourceRef up, int times, double delay, bool onError) {
    struct Again : Link {
        struct Run : Link {
            using Link::Link;
            void onNext(const void* value) override { static_cast<Again&>(*down).down->send(value); }
            void onFail(const Error& error) override { end(&error); }
            void onDone() override { end(nullptr); }
            void end(const Error* error) {
                Rc<Link> all = down;
                close();
                static_cast<Again&>(*all).ended(error);
            }
        };
        struct Pause : Link {
            using Link::Link;
            void onNext(const void*) override {
                Rc<Link> all = down;
                close();
                static_cast<Again&>(*all).begin();
            }
        };
        Again(Link* d, SourceRef up, int times, double delay, bool onError)
            : Link(d), up(up), left(times), delay(delay), onError(onError) {}
        void begin() {
            began = frames.frame;
            Rc<Link> run(new Run(this));
            up->open(*run);
        }
        void ended(const Error* error) {
            if (closed) return;
            if (bool(error) != onError || !left) return error ? Link::onFail(*error) : Link::onDone();
            if (left > 0) --left;
            if (delay <= 0 && began != frames.frame) return begin();
            Rc<Link> pause(new Pause(this));
            (delay > 0 ? after(delay, true) : afterFrames(1))->open(*pause);
        }
        SourceRef up;
        int left;
        double delay;
        bool onError;
        unsigned began = 0;
    };
    return make([=](Link& to) { Rc<Again>(new Again(&to, up, times, delay, onError))->begin(); });
}

} // namespace engine::detail
