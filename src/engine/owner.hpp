#pragma once
#include "engine/function.hpp"
#include "engine/handle.hpp"

namespace engine {

class Frames;
class Owner;
class Running;
template <class T> class Task;
using Routine = Task<void>;

/// What ends with its owner: a running routine, a subscription, a `Scope`.
class Bound {
public:
    Bound() = default;
    Bound(const Bound&) = delete;
    void bind(Owner& owner);
    void unbind() {
        if (_next) _next->_previous = _previous, _previous->_next = _next, _next = _previous = nullptr;
    }

protected:
    ~Bound() { unbind(); }

private:
    friend class Owner;
    virtual void ownerEnds() {}
    Bound *_next = nullptr, *_previous = nullptr;
};

/// Something that routines, subscriptions and handles live by: a component, an object, a `Scope`, a class of your own.
class Owner {
public:
    Owner() = default;
    Owner(const Owner&) = delete;
    virtual ~Owner();

    /// The clock that its routines and streams go by.
    virtual Frames& frames() = 0;

    /// Starts a routine that ends with this owner. Its first step runs inside this call.
    Running run(Routine routine);
    /// The same for a lambda, which is kept as long as its routine runs.
    template <class F> Running run(F lambda);

    bool ended() const { return _ended; }
    unsigned slot(); ///< for handles

protected:
    /// Ends every routine and subscription of this owner.
    void endBound();
    /// The same, and every handle reads as none from now on.
    void endLife();

private:
    friend class Bound;
    struct Ring : Bound {
    } _bound;
    unsigned _slot = 0;
    bool _ended = false;
};

/// An owner inside another: for what is ended and begun anew while the other lives on.
///
///     load(id).subscribe(_picture.anew(), …)   // ends the load before
class Scope : public Owner, Bound {
public:
    explicit Scope(Owner* parent) : _parent(*parent) { bind(*parent); }
    Frames& frames() override { return _parent.frames(); }

    /// Ends what runs. The scope can be used again.
    void end() { endBound(); }
    Scope* anew() {
        end();
        return this;
    }

private:
    void ownerEnds() override { endLife(); }
    Owner& _parent;
};

} // namespace engine
