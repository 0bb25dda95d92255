#pragma once
#include <memory>
#include <typeinfo>

namespace records {
/// Throws `std::out_of_range`, with the name of what was missing.
[[noreturn]] void absent(const std::type_info&);
} // namespace records

/// A record that several holders share, or none: what one of them changes, all see.
///
/// A server may leave any record out. So `->` and `*` throw where there is none, as those of a `Handle` do: that ends
/// the routine or handler that asked, and not the game.
template <class R> class Ref : public std::shared_ptr<R> {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    template <class D>
        requires std::is_convertible_v<D*, R*>
    Ref(std::shared_ptr<D> record) : std::shared_ptr<R>(std::move(record)) {}

    R* operator->() const {
        R* record = this->get();
        if (!record) records::absent(typeid(R*));
        return record;
    }
    R& operator*() const { return *operator->(); }
};
