#pragma once
#include "engine/function.hpp"
#include <exception>

namespace engine {

class Frames;
class Owner;
class Running;
template <class T> class Task;
using Routine = Task<void>;

/// Thrown where a destroyed or missing thing was asked for. Ends the routine or handler that asked, with a line in the
/// log: its owner is still there and may wait for what it was to do.
struct Gone : std::exception {
    const char* what() const noexcept override { return "gone"; }
};

/// What ends with its owner: a running routine, a subscription.
class Bound {
public:
    Bound() = default;
    Bound(const Bound&) = delete;
    void bind(Owner& owner);
    void unbind() {
        if (_next) _next->_prev = _prev, _prev->_next = _next, _next = _prev = nullptr;
    }

protected:
    ~Bound() { unbind(); }

private:
    friend class Owner;
    virtual void ownerEnds() {}
    Bound *_next = nullptr, *_prev = nullptr;
};

namespace detail {
extern unsigned* generations; ///< of each slot; a handle whose generation has passed reads as none
}

/// Something that routines, subscriptions and handles live by: a component, an object, a battle, a `Scope`.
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
class Scope : public Owner, Bound {
public:
    explicit Scope(Owner* parent) : _parent(*parent) { bind(*parent); }
    Frames& frames() override { return _parent.frames(); }
    void end() { endBound(); }
    /// Ends what runs, ready for the next: `load(id).subscribe(_slot.anew(), …)`.
    Scope* anew() { return end(), this; }

private:
    void ownerEnds() override { endLife(); }
    Owner& _parent;
};

/// A reference that reads as none once its target was destroyed. Plain data: copy it into any lambda.
template <class T> class Handle {
public:
    Handle() = default;
    Handle(T* target) : _target(target) {
        if (target) _slot = target->slot(), _generation = detail::generations[_slot];
    }
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Handle(const Handle<U>& o) : Handle(static_cast<T*>(o.get())) {}

    T* get() const { return _target && detail::generations[_slot] == _generation ? _target : nullptr; }
    explicit operator bool() const { return get(); }
    /// Throws `Gone` when there is none.
    T* operator->() const {
        if (T* t = get()) return t;
        throw Gone();
    }
    T& operator*() const { return *operator->(); }
    friend bool operator==(const Handle& a, const Handle& b) { return a.get() == b.get(); }

private:
    T* _target = nullptr;
    unsigned _slot = 0, _generation = 0;
};

} // namespace engine
