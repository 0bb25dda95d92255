#include "engine/log.hpp"
#include "engine/stream/census.hpp"
#include "engine/stream/link.hpp"

static int listeners = 0;

int engine::subscriptionCount() { return listeners; }

namespace engine::detail {

namespace {

/// The lower end of a chain: calls the handlers.
struct Listener : Link, Bound {
    Listener(Frames& f, Next next, std::unique_ptr<Ends> ends) : Link(f), next(std::move(next)), ends(std::move(ends)) {
        ++listeners;
    }

    /// Who hears of errors hears of the handler's own too, and the stream ends. For others the log has it, and the next
    /// value comes as ever: a button goes on working.
    void onNext(const void* value) override {
        if (!next) return;
        if (ends && ends->fail)
            next(value);
        else
            guarded([&] { next(value); });
    }
    void onFail(const Error& error) override {
        Rc<Link> self(this);
        close();
        if (ends && ends->fail)
            guarded([&] { ends->fail(error); });
        else
            report(error);
    }
    void onDone() override {
        Rc<Link> self(this);
        close();
        if (ends && ends->done) guarded([&] { ends->done(); });
    }
    void onClose() override {
        unbind();
        --listeners;
    }
    void ownerEnds() override { close(); }

    Next next;
    std::unique_ptr<Ends> ends;
};

} // namespace

Rc<Link> subscribe(Frames& frames, const SourceRef& source, Next next, std::unique_ptr<Ends> ends) {
    Rc<Link> link(new Listener(frames, std::move(next), std::move(ends)));
    SourceRef(source)->open(*link);
    return link;
}

Rc<Link> subscribe(Owner& owner, const SourceRef& source, Next next, std::unique_ptr<Ends> ends) {
    if (owner.ended()) return {};
    Rc<Listener> link(new Listener(owner.frames(), std::move(next), std::move(ends)));
    link->bind(owner);
    SourceRef(source)->open(*link);
    return link;
}

} // namespace engine::detail
