#pragma once
#include <memory>
#include <typeinfo>

/// Anything that was loaded: an object template, a texture, an atlas … It is shared, and goes with the last who holds
/// it.
class Resource {
public:
    Resource() = default;
    template <class T> Resource(std::shared_ptr<T> loaded) : _type(&typeid(T)), _loaded(std::move(loaded)) {}

    explicit operator bool() const { return bool(_loaded); }
    /// None when it is of another kind.
    template <class T> std::shared_ptr<T> as() const {
        return *_type == typeid(T) ? std::static_pointer_cast<T>(_loaded) : nullptr;
    }
    const std::type_info& type() const { return *_type; }
    /// Are they the same one thing?
    friend bool operator==(const Resource& a, const Resource& b) { return a._loaded == b._loaded; }

    /// Remembers it without holding it.
    class Weak {
    public:
        Weak() = default;
        Weak(const Resource& r) : _type(r._type), _loaded(r._loaded) {}
        Resource lock() const {
            Resource r;
            r._type = _type, r._loaded = _loaded.lock();
            return r;
        }

    private:
        const std::type_info* _type = &typeid(void);
        std::weak_ptr<void> _loaded;
    };

private:
    const std::type_info* _type = &typeid(void);
    std::shared_ptr<void> _loaded;
};
