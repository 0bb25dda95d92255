#pragma once
#include <type_traits>
#include <utility>

/// Takes one of the device's hooks for as long as it lives: `Hooked sheet(engine::share, [](auto&) { … });`
template <class T> class Hooked {
public:
    Hooked(T& hook, std::type_identity_t<T> own) : _hook(hook), _before(std::exchange(hook, own)) {}
    Hooked(const Hooked&) = delete;
    ~Hooked() { _hook = _before; }

private:
    T& _hook;
    T _before;
};
