#include "engine/stream/operators.hpp"

namespace engine::detail {

namespace {
/// Passes on only what `Link` does, for operators whose work lies beside it.
struct Pass : Link {
    using Link::Link;
};
} // namespace

SourceRef taken(SourceRef up, int count) {
    struct Take : Link {
        Take(Link* d, int n) : Link(d), left(n) {}
        void onNext(const void* value) override {
            if (--left < 0) return; // told by the handler of the last one
            bool last = !left;
            down->send(value);
            if (last) done();
        }
        int left;
    };
    return make([up, count](Link& to) {
        if (count <= 0) return to.done();
        Rc<Link> link(new Take(&to, count));
        up->open(*link);
    });
}

SourceRef takenUntil(SourceRef up, SourceRef stop) {
    struct Stop : Link {
        using Link::Link;
        void onNext(const void*) override { Rc<Link>(down)->done(); }
        void onDone() override { close(); }
    };
    return make([up, stop](Link& to) {
        Rc<Link> values(new Pass(&to)), end(new Stop(values.get()));
        stop->open(*end);
        if (!values->closed) up->open(*values);
    });
}

SourceRef skipped(SourceRef up, int count) {
    return staged(up, [count] {
        return Stage{[left = count](const void* value, Link& down) mutable {
                         if (left-- <= 0) left = 0, down.send(value);
                     },
                     {}};
    });
}

SourceRef skippedUntil(SourceRef up, SourceRef start) {
    struct Skip : Link {
        using Link::Link;
        void onNext(const void* value) override {
            if (open) down->send(value);
        }
        bool open = false;
    };
    struct Start : Link {
        using Link::Link;
        void onNext(const void*) override {
            static_cast<Skip&>(*down).open = true;
            close();
        }
        void onDone() override { close(); }
    };
    return make([up, start](Link& to) {
        Rc<Link> values(new Skip(&to)), begin(new Start(values.get()));
        start->open(*begin);
        if (!values->closed) up->open(*values);
    });
}

SourceRef last(SourceRef up, Keep keep) {
    return staged(up, [keep] {
        Common<BoxRef> newest{BoxRef()};
        return Stage{[keep, newest](const void* value, Link&) { *newest = keep(value); },
                     [newest](Link& down) {
                         if (*newest) down.send((*newest)->value);
                     }};
    });
}

} // namespace engine::detail
