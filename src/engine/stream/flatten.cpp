#include "engine/stream/operators.hpp"

namespace engine::detail {

SourceRef flattened(SourceRef up, Function<SourceRef(const void*)> f, bool latestOnly) {
    using F = Common<Function<SourceRef(const void*)>>;
    struct Flatten : Link {
        /// One of the streams that the values began.
        struct Inner : Link {
            using Link::Link;
            void onNext(const void* value) override { static_cast<Flatten&>(*down).down->send(value); }
            void onDone() override {
                Rc<Link> outer = down;
                close();
                static_cast<Flatten&>(*outer).innerDone();
            }
        };
        Flatten(Link* d, F f, bool latestOnly) : Link(d), f(f), latestOnly(latestOnly) {}
        void onNext(const void* value) override {
            SourceRef begun = f(value);
            if (current && !current->closed) current->close(), --open;
            Rc<Link> inner(new Inner(this));
            ++open;
            if (latestOnly) current = inner;
            begun->open(*inner);
        }
        void onDone() override {
            upDone = true;
            if (!open) Link::onDone();
        }
        void innerDone() {
            --open;
            if (upDone && !open && !closed) Link::onDone();
        }
        void onClose() override { current = {}; }
        F f;
        Rc<Link> current;
        int open = 0;
        bool latestOnly, upDone = false;
    };
    return through<Flatten>(up, F(std::move(f)), latestOnly);
}

SourceRef merged(std::vector<SourceRef> all) {
    SourceRef list = make([all = std::move(all)](Link& to) {
        for (auto& one : all) to.send(&one);
        to.done();
    });
    return flattened(list, [](const void* one) { return *static_cast<const SourceRef*>(one); }, false);
}

SourceRef chained(std::vector<SourceRef> all) {
    struct Chain : Link {
        struct One : Link {
            using Link::Link;
            void onNext(const void* value) override { static_cast<Chain&>(*down).down->send(value); }
            void onDone() override {
                Rc<Link> chain = down;
                close();
                static_cast<Chain&>(*chain).go();
            }
        };
        Chain(Link* d, std::vector<SourceRef> all) : Link(d), all(std::move(all)) {}
        /// A loop, not calls: many streams that end at once must not fill the stack.
        void go() {
            ended = true;
            if (running) return;
            Rc<Link> self(this);
            running = true;
            while (ended && !closed) {
                if (next == all.size()) {
                    Link::onDone();
                    break;
                }
                ended = false;
                Rc<Link> one(new One(this));
                all[next++]->open(*one);
            }
            running = false;
        }
        std::vector<SourceRef> all;
        std::size_t next = 0;
        bool running = false, ended = false;
    };
    return make([all = std::move(all)](Link& to) { Rc<Chain>(new Chain(&to, all))->go(); });
}

} // namespace engine::detail
