// Nothing uses it yet.
#pragma once
#include "engine/function.hpp"
#include <functional>
#include <iterator>
#include <memory>
#include <optional>
#include <ranges>

namespace TQLib {

/// Elements that are worked out one by one while somebody walks over them, and anew on each walk.
template <class T> class Sequence {
public:
    /// Gives the next element, or none at the end.
    using Walk = engine::Function<std::optional<T>()>;

    explicit Sequence(std::function<Walk()> begin) : _begin(std::move(begin)) {}

    /// The elements of a list, which is kept.
    template <std::ranges::input_range R>
        requires(!std::same_as<std::remove_cvref_t<R>, Sequence>)
    Sequence(R&& list)
        : _begin([kept = std::make_shared<std::remove_cvref_t<R>>(std::forward<R>(list))]() -> Walk {
              return [kept, at = std::ranges::begin(*kept)]() mutable -> std::optional<T> {
                  if (at == std::ranges::end(*kept)) return {};
                  return *at++;
              };
          }) {}

    Walk walk() const { return _begin(); }

    class Iterator {
    public:
        using value_type = T;
        using difference_type = std::ptrdiff_t;
        explicit Iterator(Walk walk) : _walk(std::move(walk)), _here(_walk()) {}
        const T& operator*() const { return *_here; }
        Iterator& operator++() { return _here = _walk(), *this; }
        void operator++(int) { ++*this; }
        bool operator==(std::default_sentinel_t) const { return !_here; }

    private:
        Walk _walk;
        std::optional<T> _here;
    };
    Iterator begin() const { return Iterator(walk()); }
    std::default_sentinel_t end() const { return {}; }

private:
    std::function<Walk()> _begin;
};

template <class R> Sequence(R&&) -> Sequence<std::ranges::range_value_t<R>>;

} // namespace TQLib
