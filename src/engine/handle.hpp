#pragma once
#include <exception>
#include <type_traits>

namespace engine {

/// Thrown where a destroyed or missing thing was asked for. Ends the routine or handler that asked, with a line in the
/// log: its owner is still there and may wait for what it was to do.
struct Gone : std::exception {
    const char* what() const noexcept override { return "gone"; }
};

namespace detail {
/// The generation of each slot. An owner takes a slot for its handles; when it ends, the slot's generation passes.
extern unsigned* generations;
} // namespace detail

/// A reference that reads as none once its target was destroyed.
/// Keep it across frames, copy it freely into any lambda: it is plain data and costs one look at a shared slot.
template <class T> class Handle {
public:
    Handle() = default;
    Handle(T* target) : _target(target && !target->ended() ? target : nullptr) {
        if (_target) _slot = _target->slot(), _generation = detail::generations[_slot];
    }
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Handle(const Handle<U>& other) : Handle(static_cast<T*>(other.get())) {}

    /// Is the target still there?
    explicit operator bool() const { return get(); }

    /// The target, or none.
    T* get() const { return _target && detail::generations[_slot] == _generation ? _target : nullptr; }

    /// The target. Throws `Gone` when there is none.
    T* operator->() const {
        if (T* target = get()) return target;
        throw Gone();
    }
    T& operator*() const { return *operator->(); }

    friend bool operator==(const Handle& a, const Handle& b) { return a.get() == b.get(); }

private:
    T* _target = nullptr;
    unsigned _slot = 0, _generation = 0;
};

} // namespace engine
