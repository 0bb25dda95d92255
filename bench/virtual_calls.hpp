#pragma once
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <memory>
#include <vector>

/// The median of so many runs.
template <class F> double microseconds(F f, int runs) {
    std::vector<double> all;
    for (int i = 0; i < runs; ++i) {
        auto from = std::chrono::steady_clock::now();
        f();
        all.push_back(std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - from).count());
    }
    std::nth_element(all.begin(), all.begin() + runs / 2, all.end());
    return all[runs / 2];
}

struct Thing {
    virtual ~Thing() = default;
    virtual int ask() = 0;
    char room[112] = {};
};
struct One : Thing {
    int ask() override { return room[0]; }
};
struct Other : Thing {
    int ask() override { return ++room[1]; }
};

/// What times are measured against: the microseconds that so many calls take on this machine.
inline double virtualCalls(int count) {
    std::vector<std::unique_ptr<Thing>> all;
    for (int i = 0; i < count; ++i) i % 3 ? all.emplace_back(new One) : all.emplace_back(new Other);
    volatile int sum = 0;
    return microseconds(
        [&] {
            for (auto& thing : all) sum = sum + thing->ask();
        },
        200);
}

inline bool holds = true;
inline void tell(const char* what, double is, double most) {
    std::printf("%-64s %8.2f  at most %5.2f  %s\n", what, is, most, is <= most ? "holds" : "BROKEN");
    holds &= is <= most;
}
