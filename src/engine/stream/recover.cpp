#include "engine/stream/operators.hpp"

namespace engine::detail {

SourceRef recovered(SourceRef up, Function<SourceRef(const Error&)> f) {
    using F = Common<Function<SourceRef(const Error&)>>;
    struct Recover : Link {
        Recover(Link* d, F f) : Link(d), f(f) {}
        void onFail(const Error& error) override {
            Rc<Link> to = down, self(this);
            SourceRef next;
            Error last = error;
            try {
                next = f(error);
            } catch (...) {
                last = std::current_exception();
            }
            close();
            if (next)
                next->open(*to);
            else
                to->fail(last);
        }
        F f;
    };
    return through<Recover>(up, F(std::move(f)));
}

} // namespace engine::detail
