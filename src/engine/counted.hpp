#pragma once
#include <utility>

namespace engine {

/// Counts those who hold it. For the main thread only.
class Counted {
    template <class> friend class Rc;
    unsigned _holders = 0;
};

/// Holds something counted; the last to let go deletes it.
template <class T> class Rc {
public:
    Rc(T* target = nullptr) : _target(target) {
        if (_target) ++counted()._holders;
    }
    Rc(const Rc& other) : Rc(other._target) {}
    Rc(Rc&& other) noexcept : _target(std::exchange(other._target, nullptr)) {}
    template <class U> Rc(const Rc<U>& other) : Rc(other.get()) {}
    Rc& operator=(Rc other) noexcept {
        std::swap(_target, other._target);
        return *this;
    }
    ~Rc() {
        if (_target && !--counted()._holders) delete _target;
    }

    T* get() const { return _target; }
    T* operator->() const { return _target; }
    T& operator*() const { return *_target; }
    explicit operator bool() const { return _target; }

private:
    Counted& counted() { return *_target; }
    T* _target;
};

} // namespace engine
