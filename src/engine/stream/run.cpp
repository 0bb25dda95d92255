#include "engine/sources.hpp"

namespace engine::detail {

void runInto(Link& to, Routine routine) {
    /// Owns the routine: it ends with the subscription.
    struct Run : Link, Owner {
        explicit Run(Link* d) : Link(d) {}
        Frames& frames() override { return Link::frames; }
        void onClose() override { endBound(); }
    };
    Rc<Run> run(new Run(&to));
    run->run([](Rc<Run> run, Routine routine) -> Routine {
        Error error;
        try {
            co_await std::move(routine);
        } catch (...) {
            error = std::current_exception();
        }
        error ? run->fail(error) : run->done();
    }(run, std::move(routine)));
}

} // namespace engine::detail
