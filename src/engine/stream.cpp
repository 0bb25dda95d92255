#include "engine/frames.hpp"

namespace engine {

namespace detail {

Link::Link(Link* d) : frames(d->frames), down(d), _nextUp(d->_ups) { d->_ups = this; }

Link::~Link() { leave(); }

void Link::leave() {
    if (!down) return;
    Link** at = &down->_ups;
    while (*at && *at != this) at = &(*at)->_nextUp;
    if (*at) *at = _nextUp;
}

void Link::send(const void* value) {
    if (closed) return;
    Rc<Link> keep(this);
    try {
        onNext(value);
    } catch (...) {
        fail(std::current_exception());
    }
}

void Link::onFail(const Error& e) {
    Rc<Link> d = down;
    close();
    if (d) d->fail(e);
}

void Link::onDone() {
    Rc<Link> d = down;
    close();
    if (d) d->done();
}

/// Ends this link and all work above it. Nothing comes through afterwards.
void Link::close() {
    if (closed) return;
    closed = true;
    Rc<Link> keep(this); // those above hold it, and let go below
    leave();
    while (Link* up = _ups) {
        _ups = up->_nextUp;
        up->close();
    }
    onClose();
    down = {};
}

namespace {

struct Made : Source {
    explicit Made(Recipe r) : recipe(std::move(r)) {}
    void open(Link& to) override {
        Rc<Link> keep(&to);
        Rc<Source> self(this);
        try {
            recipe(to);
        } catch (...) {
            to.fail(std::current_exception());
        }
    }
    Recipe recipe;
};

template <class L, class... A> SourceRef linked(SourceRef up, A... a) {
    return make([up, a...](Link& to) {
        Rc<Link> link(new L(&to, a...));
        up->open(*link);
    });
}

template <class F> struct Kept : Counted {
    explicit Kept(F f) : f(std::move(f)) {}
    F f;
};

} // namespace

SourceRef make(Recipe open) { return SourceRef(new Made(std::move(open))); }

SourceRef mapped(SourceRef up, Function<void(const void*, Link&)> f) {
    using F = Rc<Kept<Function<void(const void*, Link&)>>>;
    struct L : Link {
        L(Link* d, F f) : Link(d), f(f) {}
        void onNext(const void* v) override { f->f(v, *Rc<Link>(down)); }
        F f;
    };
    return linked<L>(up, F(new Kept(std::move(f))));
}

SourceRef tapped(SourceRef up, Function<void(const void*)> f, Function<void()> end) {
    struct Both {
        Function<void(const void*)> next;
        Function<void()> end;
    };
    using F = Rc<Kept<Both>>;
    struct L : Link {
        L(Link* d, F f) : Link(d), f(f) {}
        void onNext(const void* v) override {
            if (f->f.next) f->f.next(v);
            if (!closed) down->send(v);
        }
        void onClose() override {
            if (f->f.end) f->f.end();
        }
        F f;
    };
    return linked<L>(up, F(new Kept(Both{std::move(f), std::move(end)})));
}

SourceRef flattened(SourceRef up, Function<SourceRef(const void*)> f, bool latestOnly) {
    using F = Rc<Kept<Function<SourceRef(const void*)>>>;
    struct L : Link {
        struct Inner : Link {
            explicit Inner(L* l) : Link(l) {}
            void onNext(const void* v) override { static_cast<L&>(*down).down->send(v); }
            void onDone() override {
                Rc<Link> l = down;
                close();
                static_cast<L&>(*l).innerDone();
            }
        };
        L(Link* d, F f, bool latest) : Link(d), f(f), latest(latest) {}
        void onNext(const void* v) override {
            SourceRef s = f->f(v);
            if (latest && current && !current->closed) current->close(), --open;
            Rc<Link> inner(new Inner(this));
            ++open;
            if (latest) current = inner;
            s->open(*inner);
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
        bool latest, upDone = false;
    };
    return linked<L>(up, F(new Kept(std::move(f))), latestOnly);
}

SourceRef merged(std::vector<SourceRef> all) {
    auto list = make([all](Link& to) {
        for (auto& s : all) to.send(&s);
        to.done();
    });
    return flattened(list, [](const void* s) { return *static_cast<const SourceRef*>(s); }, false);
}

SourceRef taken(SourceRef up, int n) {
    struct L : Link {
        L(Link* d, int n) : Link(d), left(n) {}
        void onNext(const void* v) override {
            if (--left < 0) return;
            bool last = !left;
            down->send(v);
            if (last) done();
        }
        int left;
    };
    return linked<L>(up, n);
}

SourceRef takenUntil(SourceRef up, SourceRef stop) {
    struct L : Link {
        using Link::Link;
    };
    struct Stop : Link {
        using Link::Link;
        void onNext(const void*) override { Rc<Link>(down)->done(); }
        void onDone() override { close(); }
    };
    return make([up, stop](Link& to) {
        Rc<Link> main(new L(&to)), end(new Stop(main.get()));
        stop->open(*end);
        if (!main->closed) up->open(*main);
    });
}

namespace {
struct Timer : Link {
    Timer(Link* d, double t) : Link(d), left(t) {}
    void onNext(const void* dt) override {
        if ((left -= *static_cast<const double*>(dt)) > 1e-9) return;
        Unit u;
        down->send(&u);
        done();
    }
    double left;
};
} // namespace

SourceRef after(double t) {
    return make([t](Link& to) {
        Rc<Link> link(new Timer(&to, t));
        to.frames.ticks.source()->open(*link);
    });
}

SourceRef produced(Function<Function<void()>(Link&)> begin) {
    struct L : Link {
        using Link::Link;
        void onClose() override { Function<void()>(std::move(stop))(); }
        Function<void()> stop = [] {};
    };
    return make([begin = std::move(begin)](Link& to) {
        Rc<L> link(new L(&to));
        auto stop = begin(*link);
        if (link->closed)
            stop();
        else
            link->stop = std::move(stop);
    });
}

SourceRef timedOut(SourceRef up, double t) {
    struct L : Link {
        struct Watch : Link {
            using Link::Link;
            void onNext(const void* dt) override {
                auto& l = static_cast<L&>(*down);
                if ((l.left -= *static_cast<const double*>(dt)) <= 1e-9) l.fail(std::make_exception_ptr(TimeOut()));
            }
        };
        L(Link* d, double t) : Link(d), all(t), left(t) {}
        void onNext(const void* v) override {
            left = all;
            down->send(v);
        }
        double all, left;
    };
    return make([up, t](Link& to) {
        Rc<Link> main(new L(&to, t)), watch(new L::Watch(main.get()));
        main->frames.ticks.source()->open(*watch);
        up->open(*main);
    });
}

/// Runs a stream anew. A run that ended in the frame in which it began is followed in the next frame at the earliest,
/// so that a stream that ends at once can't stop the program.
SourceRef again(SourceRef up, int times, double delay, bool onError) {
    struct L : Link {
        struct Run : Link {
            using Link::Link;
            void onNext(const void* v) override { static_cast<L&>(*down).down->send(v); }
            void onFail(const Error& e) override { end(&e); }
            void onDone() override { end(nullptr); }
            void end(const Error* e) {
                Rc<Link> l = down;
                close();
                static_cast<L&>(*l).ended(e);
            }
        };
        struct Pause : Timer {
            using Timer::Timer;
            void onNext(const void* dt) override {
                if ((left -= *static_cast<const double*>(dt)) > 1e-9) return;
                Rc<Link> l = down;
                close();
                static_cast<L&>(*l).begin();
            }
        };
        L(Link* d, SourceRef up, int times, double delay, bool onError)
            : Link(d), up(up), left(times), delay(delay), onError(onError) {}
        void begin() {
            began = frames.frame;
            Rc<Link> run(new Run(this));
            up->open(*run);
        }
        void ended(const Error* e) {
            if (closed) return;
            if (bool(e) != onError || !left) return e ? Link::onFail(*e) : Link::onDone();
            if (left > 0) --left;
            if (delay <= 0 && began != frames.frame) return begin();
            Rc<Link> pause(new Pause(this, delay));
            frames.ticks.source()->open(*pause);
        }
        SourceRef up;
        int left;
        double delay;
        bool onError;
        unsigned began = 0;
    };
    return make([=](Link& to) {
        Rc<L> l(new L(&to, up, times, delay, onError));
        l->begin();
    });
}

SourceRef caught(SourceRef up, Function<SourceRef(const Error&)> f) {
    using F = Rc<Kept<Function<SourceRef(const Error&)>>>;
    struct L : Link {
        L(Link* d, F f) : Link(d), f(f) {}
        void onFail(const Error& e) override {
            Rc<Link> d = down, keep(this);
            SourceRef s;
            try {
                s = f->f(e);
            } catch (...) {
                close();
                return d->fail(std::current_exception());
            }
            close();
            s ? s->open(*d) : d->fail(e);
        }
        F f;
    };
    return linked<L>(up, F(new Kept(std::move(f))));
}

SourceRef shared(SourceRef up) {
    struct S : Source {
        explicit S(SourceRef up) : up(up) {}
        struct Run : Link {
            Run(Frames& f, S* s) : Link(f), s(s) {}
            void onNext(const void* v) override { Rc<Hub>(s->hub)->send(v); }
            void onFail(const Error& e) override {
                Rc<Hub> h = s->hub;
                s->hub = {};
                close();
                h->fail(e);
            }
            void onDone() override {
                Rc<Hub> h = s->hub;
                s->hub = {};
                close();
                h->done();
            }
            S* s;
        };
        struct One : Link {
            One(Link* d, S* s) : Link(d), s(s) { ++s->listeners; }
            void onClose() override {
                if (!--s->listeners && s->run) {
                    Rc<Link> r = s->run;
                    s->run = {}, s->hub = {};
                    r->close();
                }
            }
            Rc<S> s;
        };
        void open(Link& to) override {
            Rc<S> self(this);
            bool first = !hub;
            if (first) hub = Rc<Hub>(new Hub);
            Rc<Link> one(new One(&to, this));
            hub->open(*one);
            if (first) {
                run = Rc<Link>(new Run(to.frames, this));
                Rc<Link> r = run;
                up->open(*r);
            }
        }
        SourceRef up;
        Rc<Hub> hub;
        Rc<Link> run;
        int listeners = 0;
    };
    return SourceRef(new S(up));
}

void Hub::open(Link& to) {
    Rc<Link> keep(&to);
    if (greet && !ended) greet(to);
    if (ended) return _error ? to.fail(_error) : to.done();
    if (to.closed) return;
    tidy();
    _links.push_back(keep);
}

void Hub::tidy() {
    if (_depth) return;
    std::size_t kept = 0;
    for (auto& l : _links)
        if (!l->closed) std::swap(_links[kept++], l);
    _links.resize(kept);
}

void Hub::send(const void* value) {
    Rc<Hub> keep(this);
    unsigned mine = ++told;
    ++_depth;
    for (std::size_t i = 0, n = _links.size(); i < n && !(newestOnly && told != mine); ++i) {
        Rc<Link> l = _links[i];
        l->send(value);
    }
    --_depth;
    tidy();
}

void Hub::end(const Error* e) {
    if (ended) return;
    ended = true;
    if (e) _error = *e;
    Rc<Hub> keep(this);
    std::vector<Rc<Link>> all;
    all.swap(_links);
    for (auto& l : all) e ? l->fail(*e) : l->done();
}
void Hub::fail(const Error& e) { end(&e); }
bool Hub::heard() const {
    for (auto& l : _links)
        if (!l->closed) return true;
    return false;
}
void Hub::done() { end(nullptr); }

namespace {
struct Last : Link, Bound {
    Last(Frames& f, Next n, Ends* e) : Link(f), to(std::move(n)), ends(e) {}
    ~Last() { delete ends; }
    void onNext(const void* v) override {
        if (to) to(v);
    }
    void onFail(const Error& e) override {
        Rc<Link> keep(this);
        close();
        if (ends && ends->fail)
            guarded([&] { ends->fail(e); });
        else
            report(e);
    }
    void onDone() override {
        Rc<Link> keep(this);
        close();
        if (ends && ends->done) guarded([&] { ends->done(); });
    }
    void onClose() override { unbind(); }
    void ownerEnds() override { close(); }
    template <class F> void guarded(F f) {
        try {
            f();
        } catch (...) {
            report(std::current_exception());
        }
    }
    Next to;
    Ends* ends;
};
} // namespace

Rc<Link> subscribe(Frames& frames, const SourceRef& s, Next n, Ends* e) {
    Rc<Link> l(new Last(frames, std::move(n), e));
    SourceRef keep = s;
    keep->open(*l);
    return l;
}

Rc<Link> subscribe(Owner& owner, const SourceRef& s, Next n, Ends* e) {
    if (owner.ended()) return delete e, Rc<Link>();
    Rc<Last> l(new Last(owner.frames(), std::move(n), e));
    l->bind(owner);
    SourceRef keep = s;
    keep->open(*l);
    return l;
}

void runInto(Link& to, Routine r) {
    struct L : Link, Owner {
        explicit L(Link* d) : Link(d) {}
        Frames& frames() override { return Link::frames; }
        void onClose() override { endBound(); }
    };
    Rc<L> l(new L(&to));
    l->run([](Rc<L> l, Routine r) -> Routine {
        Error e;
        try {
            co_await std::move(r);
        } catch (...) {
            e = std::current_exception();
        }
        e ? l->fail(e) : l->done();
    }(l, std::move(r)));
}

} // namespace detail
} // namespace engine
