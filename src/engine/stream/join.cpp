#include "engine/stream/operators.hpp"
#include <deque>

namespace engine::detail {

namespace {

/// Several streams at once, told apart by their number. A failure of one ends all.
struct Several : Link {
    struct One : Link {
        One(Several* all, std::size_t number) : Link(all), number(number) {}
        void onNext(const void* value) override { static_cast<Several&>(*down).next(*this, value); }
        void onDone() override {
            Rc<Link> all = down;
            close();
            static_cast<Several&>(*all).oneDone(number);
        }
        std::size_t number;
    };
    using Link::Link;

    void begin(const std::vector<SourceRef>& sources) {
        Rc<Link> self(this);
        for (std::size_t i = 0; i < sources.size() && !closed && !enough; ++i)
            sources[i]->open(*Rc<Link>(new One(this, i)));
        if (sources.empty()) done();
    }
    virtual void next(One&, const void* value) = 0;
    virtual void oneDone(std::size_t number) = 0;
    bool enough = false; ///< those not yet begun aren't needed
};

template <class S, class... A> SourceRef several(std::vector<SourceRef> sources, A... a) {
    return make([sources = std::move(sources), a...](Link& to) { Rc<S>(new S(&to, a...))->begin(sources); });
}

} // namespace

SourceRef joined(std::vector<SourceRef> sources, std::vector<Keep> keeps, Join join, bool latest) {
    struct Joined : Several {
        Joined(Link* d, std::vector<Keep> k, Common<Join> j, bool latest)
            : Several(d), keeps(std::move(k)), join(std::move(j)), latest(latest), waiting(keeps.size()),
              over(keeps.size()) {}
        void next(One& one, const void* value) override {
            auto& mine = waiting[one.number];
            if (latest) mine.clear();
            mine.push_back(keeps[one.number](value));
            std::vector<BoxRef> together;
            for (auto& values : waiting) {
                if (values.empty()) return;
                together.push_back(values.front());
            }
            if (!latest)
                for (auto& values : waiting) values.pop_front();
            join(together.data(), *Rc<Link>(down));
            endIfOver();
        }
        void oneDone(std::size_t number) override {
            over[number] = true;
            endIfOver();
        }
        /// When no more can come together.
        void endIfOver() {
            std::size_t ended = 0;
            for (std::size_t i = 0; i < over.size(); ++i) {
                if (over[i] && waiting[i].empty()) return done();
                ended += over[i];
            }
            if (latest && ended == over.size()) done();
        }
        std::vector<Keep> keeps;
        Common<Join> join;
        bool latest;
        std::vector<std::deque<BoxRef>> waiting;
        std::vector<bool> over;
    };
    return several<Joined>(std::move(sources), std::move(keeps), Common(std::move(join)), latest);
}

SourceRef collected(std::vector<SourceRef> sources, Keep keep, Join join) {
    struct Collected : Several {
        Collected(Link* d, std::size_t count, Keep k, Common<Join> j)
            : Several(d), keep(k), join(std::move(j)), last(count), open(count) {}
        void next(One& one, const void* value) override { last[one.number] = keep(value); }
        void oneDone(std::size_t) override {
            if (--open == 0) done();
        }
        void onDone() override {
            join(last.data(), *Rc<Link>(down));
            if (!closed) Link::onDone();
        }
        Keep keep;
        Common<Join> join;
        std::vector<BoxRef> last;
        std::size_t open;
    };
    std::size_t count = sources.size();
    return several<Collected>(std::move(sources), count, keep, Common(std::move(join)));
}

SourceRef raced(std::vector<SourceRef> sources) {
    struct Race : Several {
        using Several::Several;
        void next(One& winner, const void* value) override {
            enough = true;
            closeAbove(&winner);
            down->send(value);
        }
        void oneDone(std::size_t) override { done(); }
    };
    return several<Race>(std::move(sources));
}

} // namespace engine::detail
