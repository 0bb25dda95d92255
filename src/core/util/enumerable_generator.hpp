// Nothing uses it yet.
#pragma once
#include "core/util/ienumerable_extensions.hpp"

namespace TQLib {

/// Sequences out of nothing. Random ones draw while somebody walks over them; a generator that is given must live as
/// long as the sequence.
struct EnumerableGenerator {
    /// start, start + 1 … Throws `std::out_of_range` when that leaves the whole numbers.
    static Sequence<int> Range(int start, int count) {
        if (count < 0 || (count && start > std::numeric_limits<int>::max() - (count - 1)))
            throw std::out_of_range("count");
        return counted(start, count);
    }
    static Sequence<int> Range(int count) { return Range(0, count); }
    /// 0, 1, 2 … without end: the lowest number comes after the highest.
    static Sequence<int> Infinite() { return counted(0, -1); }

    static Sequence<int> InfiniteRandom() { return InfiniteRandom(defaultRandom()); }
    static Sequence<int> InfiniteRandom(SubtractiveRandom& random) { return InfiniteRandom(any, random); }
    /// In [0, max).
    static Sequence<int> InfiniteRandom(int max) { return InfiniteRandom(max, defaultRandom()); }
    static Sequence<int> InfiniteRandom(int max, SubtractiveRandom& random) { return InfiniteRandom(0, max, random); }
    /// In [min, max).
    static Sequence<int> InfiniteRandom(int min, int max) { return InfiniteRandom(min, max, defaultRandom()); }
    static Sequence<int> InfiniteRandom(int min, int max, SubtractiveRandom& random) {
        return made<int>([=, &random] { return std::optional(random.Next(min, max)); });
    }

    /// `count` random numbers; the bounds as above, before it.
    static Sequence<int> Random(int count) { return first(count, InfiniteRandom()); }
    static Sequence<int> Random(int count, SubtractiveRandom& random) { return first(count, InfiniteRandom(random)); }
    static Sequence<int> Random(int max, int count) { return first(count, InfiniteRandom(max)); }
    static Sequence<int> Random(int max, int count, SubtractiveRandom& random) {
        return first(count, InfiniteRandom(max, random));
    }
    static Sequence<int> Random(int min, int max, int count) { return first(count, InfiniteRandom(min, max)); }
    static Sequence<int> Random(int min, int max, int count, SubtractiveRandom& random) {
        return first(count, InfiniteRandom(min, max, random));
    }

    /// The same element without end.
    template <class T> static Sequence<T> Repeat(T element) {
        return made<T>([element] { return std::optional(element); });
    }
    template <class T> static Sequence<T> Repeat(T element, int count) {
        if (count < 0) throw std::out_of_range("count");
        return first(count, Repeat(element));
    }
    template <class T> static Sequence<T> Return(T element) { return Repeat(element, 1); }
    /// The list itself, not a copy.
    template <class T> static const std::vector<T>& Return(const std::vector<T>& elements) { return elements; }
    template <class T> static Sequence<T> Empty() {
        return made<T>([] { return std::optional<T>(); });
    }

private:
    static constexpr int any = std::numeric_limits<int>::max();

    template <class T, class F> static Sequence<T> made(F next) {
        return Sequence<T>([next]() -> typename Sequence<T>::Walk { return next; });
    }
    template <class T> static Sequence<T> first(int count, const Sequence<T>& all) {
        return IEnumerableExtensions::SkipTake(all, 0, count);
    }
    /// `count` numbers; below 0: without end.
    static Sequence<int> counted(int start, int count) {
        return Sequence<int>([=]() -> Sequence<int>::Walk {
            return [next = unsigned(start), left = count]() mutable {
                if (!left) return std::optional<int>();
                left -= left > 0;
                return std::optional(int(next++));
            };
        });
    }
    static SubtractiveRandom& defaultRandom() {
        static SubtractiveRandom random = TQUtility::GetThreadSafeRandom();
        return random;
    }
};

} // namespace TQLib
