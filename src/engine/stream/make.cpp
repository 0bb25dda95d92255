#include "engine/stream/operators.hpp"

namespace engine::detail {

SourceRef make(Function<void(Link&)> open) {
    struct Made : Source {
        explicit Made(Function<void(Link&)> r) : recipe(std::move(r)) {}
        void open(Link& to) override {
            Rc<Source> self(this);
            Rc<Link> link(&to);
            try {
                recipe(to);
            } catch (...) {
                to.fail(std::current_exception());
            }
        }
        Function<void(Link&)> recipe;
    };
    return SourceRef(new Made(std::move(open)));
}

SourceRef produced(Function<Function<void()>(Link&)> begin) {
    struct Product : Link {
        using Link::Link;
        void onClose() override {
            if (stop) std::exchange(stop, {})();
        }
        Function<void()> stop;
    };
    return make([begin = std::move(begin)](Link& to) {
        Rc<Product> link(new Product(&to));
        link->stop = begin(*link);
        if (link->closed) link->onClose();
    });
}

SourceRef mapped(SourceRef up, Function<void(const void*, Link&)> f) {
    using F = Common<Function<void(const void*, Link&)>>;
    struct Map : Link {
        Map(Link* d, F f) : Link(d), f(f) {}
        void onNext(const void* value) override { f(value, *Rc<Link>(down)); }
        F f;
    };
    return through<Map>(up, F(std::move(f)));
}

SourceRef staged(SourceRef up, Function<Stage()> begin) {
    struct Staged : Link {
        Staged(Link* d, Common<Function<Stage()>> begin) : Link(d), stage(begin()) {}
        void onNext(const void* value) override { stage.next(value, *Rc<Link>(down)); }
        void onDone() override {
            if (stage.done) stage.done(*Rc<Link>(down));
            if (!closed) Link::onDone();
        }
        Stage stage;
    };
    return through<Staged>(up, Common(std::move(begin)));
}

SourceRef tapped(SourceRef up, Taps taps) {
    struct Tap : Link {
        Tap(Link* d, Common<Taps> t) : Link(d), taps(t) {
            if ((*taps).begin) (*taps).begin();
        }
        void onNext(const void* value) override {
            if ((*taps).next) (*taps).next(value);
            if (!closed) down->send(value);
        }
        void onFail(const Error& error) override {
            if ((*taps).fail) (*taps).fail(error);
            if (!closed) Link::onFail(error);
        }
        void onDone() override {
            if ((*taps).done) (*taps).done();
            if (!closed) Link::onDone();
        }
        void onClose() override {
            if ((*taps).end) (*taps).end();
        }
        Common<Taps> taps;
    };
    return through<Tap>(up, Common(std::move(taps)));
}

} // namespace engine::detail
