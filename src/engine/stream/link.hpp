#pragma once
// What streams are made of, once for all types of values. Game code includes engine/stream.hpp.
#include "engine/owner.hpp"
#include <memory>
#include <vector>

namespace engine {

using Error = std::exception_ptr;

namespace detail {

/// One step of a running subscription. Values, errors and the end go down the chain; closing goes up.
/// The source above keeps a link alive, and a link those below it.
class Link : public Counted {
public:
    explicit Link(Frames& f) : frames(f) {}
    explicit Link(Link* down);
    virtual ~Link();
    Link(const Link&) = delete;

    /// What the handler throws fails the stream from here on.
    void send(const void* value);
    void fail(const Error& error) {
        if (!closed) onFail(error);
    }
    void done() {
        if (!closed) onDone();
    }
    /// Ends this link and all work above it, silently: nothing comes through afterwards.
    void close();

    Frames& frames;
    bool closed = false;

protected:
    virtual void onNext(const void* value) { down->send(value); }
    virtual void onFail(const Error&);
    virtual void onDone();
    virtual void onClose() {}
    /// Closes what feeds this link, but for one.
    void closeAbove(const Link* except = nullptr);
    Rc<Link> down;

private:
    void leave();
    Link *_ups = nullptr, *_nextUp = nullptr; ///< those directly above
};

/// The recipe of a stream: begins its work anew for each link.
struct Source : Counted {
    virtual ~Source() = default;
    virtual void open(Link& to) = 0;
};
using SourceRef = Rc<Source>;

/// A copy of a value of whichever type.
struct Box : Counted {
    virtual ~Box() = default;
    const void* value = nullptr;
};
using BoxRef = Rc<Box>;
using Keep = BoxRef (*)(const void* value);

template <class T> BoxRef keep(const void* value) {
    struct Of final : Box {
        explicit Of(const T& v) : kept(v) { value = &kept; }
        T kept;
    };
    return BoxRef(new Of(*static_cast<const T*>(value)));
}

/// Those who listen to a subject. Subscribing, ending and telling inside a handler are safe.
class Hub : public Source {
public:
    void open(Link& to) override;
    void send(const void* value);
    void fail(const Error& error) { end(&error); }
    void done() { end(nullptr); }
    bool ended() const { return _ended; }
    bool heard() const;
    /// Ends all who listen, without a word.
    void silence();

    /// What a new listener hears first.
    Function<void(Link&)> greet;
    /// A value told by a handler spares later listeners the one that it replaced.
    bool newestOnly = false;

private:
    void end(const Error*);
    void dropClosed();
    std::vector<Rc<Link>> _links;
    Error _error;
    unsigned _told = 0;
    int _depth = 0;
    bool _ended = false;
};

using Next = Function<void(const void* value)>;
struct Ends {
    Function<void(const Error&)> fail;
    Function<void()> done;
};
Rc<Link> subscribe(Owner&, const SourceRef&, Next, std::unique_ptr<Ends> = {});
Rc<Link> subscribe(Frames&, const SourceRef&, Next, std::unique_ptr<Ends> = {});

} // namespace detail
} // namespace engine
