#pragma once
#include <cstdint>
#include <span>
#include <utility>
#include <vector>

/// The subtractive generator that every client computes alike, bit for bit.
class SubtractiveRandom {
public:
    explicit SubtractiveRandom(int seed);

    double Sample(); ///< in [0, 1)
    int Next();      ///< in [0, 2147483647)
    /// In [min, max), without a draw when that leaves no choice. Throws `std::out_of_range` when max is below min.
    int Next(int min, int max);
    unsigned Drawn() const { return _drawn; } ///< how many numbers were taken so far

private:
    std::int32_t SeedArray[56] = {};
    int inext = 0, inextp = 31;
    unsigned _drawn = 0;
};

/// A battle's random numbers. The network generator is seeded alike on all clients, and each of its draws is part of
/// the rules: draw neither more nor fewer.
class MGRandom {
public:
    explicit MGRandom(int seed) : _random(seed) {}
    /// For what only this client shows: another sequence each time.
    MGRandom();

    int GetRangeNumber(int min, int max) { return _random.Next(min, max); }
    int GetNext() { return _random.Next(); }
    bool Lottery(int percentage); ///< always draws, also for 0 and 100
    bool Lottery(float ratio);
    /// An index by weight. The first entry weighs one more than it says; -1 for an empty list.
    int LotteryIndex(std::span<const int> ratioList);
    /// How many numbers were drawn. Clients in step have drawn equally often.
    unsigned Drawn() const { return _random.Drawn(); }

private:
    SubtractiveRandom _random;
};

/// The quicksort of all unit lists. Neither stable nor replaceable: comparisons may draw from the network generator, so
/// their number and order are part of the rules. `compare(a, b)`: below 0 when a comes first.
template <class T, class Compare> void QuickSort(std::vector<T>& list, Compare compare) {
    auto sort = [&](auto& self, int lo, int hi) -> void {
        if (lo >= hi) return;
        int low = lo, high = hi;
        const T pivot = list[lo + (hi - lo) / 2];
        for (;;) {
            while (low < hi && compare(list[low], pivot) < 0) ++low;
            while (high > lo && compare(pivot, list[high]) < 0) --high;
            if (low > high) break;
            std::swap(list[low++], list[high--]);
        }
        if (lo < high) self(self, lo, high);
        if (low < hi) self(self, low, hi);
    };
    sort(sort, 0, int(list.size()) - 1);
}

/// Orders a list by one key drawn for each element, equal keys as they stood. Draws nothing for fewer than two
/// elements.
template <class T, class Draw> void SortByDrawnKeys(std::vector<T>& list, Draw draw) {
    if (list.size() < 2) return;
    std::vector<std::pair<int, T>> keyed;
    keyed.reserve(list.size());
    for (auto& element : list) {
        std::pair<int, T> next{draw(), element};
        auto at = keyed.end();
        while (at != keyed.begin() && next.first < (at - 1)->first) --at;
        keyed.insert(at, std::move(next));
    }
    for (std::size_t i = 0; i < list.size(); ++i) list[i] = std::move(keyed[i].second);
}
