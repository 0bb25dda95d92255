#include "engine/stream/operators.hpp"

namespace engine::detail {

SourceRef shared(SourceRef up) {
    struct Shared : Source {
        explicit Shared(SourceRef up) : up(up) {}

        /// The one run that feeds all listeners.
        struct Run : Link {
            Run(Frames& f, Shared* s) : Link(f), shared(s) {}
            void onNext(const void* value) override { Rc<Hub>(shared->hub)->send(value); }
            void onFail(const Error& error) override { end()->fail(error); }
            void onDone() override { end()->done(); }
            /// Whoever comes from now on begins a new run.
            Rc<Hub> end() {
                Rc<Hub> told = std::exchange(shared->hub, {});
                shared->run = {};
                close();
                return told;
            }
            Shared* shared;
        };
        struct Listener : Link {
            Listener(Link* d, Shared* s) : Link(d), shared(s) { ++shared->listeners; }
            void onClose() override {
                if (--shared->listeners || !shared->run) return;
                Rc<Link> run = std::exchange(shared->run, {});
                shared->hub = {};
                run->close();
            }
            Rc<Shared> shared;
        };

        void open(Link& to) override {
            Rc<Shared> self(this);
            bool first = !hub;
            if (first) hub = new Hub;
            Rc<Link> listener(new Listener(&to, this));
            Rc<Hub>(hub)->open(*listener);
            if (!first) return;
            Rc<Link> begun(new Run(to.frames, this));
            run = begun;
            up->open(*begun);
        }
        SourceRef up;
        Rc<Hub> hub;
        Rc<Link> run;
        int listeners = 0;
    };
    return SourceRef(new Shared(up));
}

} // namespace engine::detail
