/*
 * Draws a battle's random numbers by subtracting entries of a table of 55 numbers. The constructor
 * spreads the seed over the table, Sample advances through it and counts the draw, and the other
 * draws are scaled or compared from Sample. Changing the arithmetic or the number of draws shifts
 * all that follows.
 */
#include "core/mg_random.hpp"
#include "engine/io/random.hpp"
#include <stdexcept>

static constexpr std::int32_t MBIG = 2147483647, MSEED = 161803398;

/// Signed 32-bit subtraction that wraps around, as the sequence was defined.
static std::int32_t minus(std::int32_t a, std::int32_t b) { return std::int32_t(std::uint32_t(a) - std::uint32_t(b)); }

SubtractiveRandom::SubtractiveRandom(int seed) {
    // A seed and its negative start the same sequence: 1 and -1 both give 161803397.
    std::int32_t mj = minus(MSEED, seed < 0 ? minus(0, seed) : seed), mk = 1;
    SeedArray[55] = mj;
    for (int i = 1; i < 55; ++i) {
        // 21 and 55 share no factor, so this reaches each slot from 1 to 54 once: 21, 42, 8 and so
        // on.
        int ii = 21 * i % 55;
        SeedArray[ii] = mk;
        mk = minus(mj, mk);
        if (mk < 0) mk += MBIG;
        mj = SeedArray[ii];
    }
    for (int round = 0; round < 4; ++round)
        for (int i = 1; i < 56; ++i) {
            // The partner lies 31 slots ahead, going from 55 back to 1. Later slots read ones
            // already changed, so the order matters.
            SeedArray[i] = minus(SeedArray[i], SeedArray[1 + (i + 30) % 55]);
            if (SeedArray[i] < 0) SeedArray[i] += MBIG;
        }
}

double SubtractiveRandom::Sample() {
    ++_drawn;
    if (++inext >= 56) inext = 1;
    if (++inextp >= 56) inextp = 1;
    std::int32_t r = minus(SeedArray[inext], SeedArray[inextp]);
    if (r < 0) r += MBIG;
    SeedArray[inext] = r;
    return r * (1.0 / MBIG);
}

int SubtractiveRandom::Next() { return int(Sample() * 2147483647.0); }

int SubtractiveRandom::Next(int min, int max) {
    if (max < min) throw std::out_of_range("a random number's upper bound lies below its lower one");
    // Unsigned, since the distance between two ints can exceed the largest int.
    std::uint32_t range = std::uint32_t(max) - std::uint32_t(min);
    if (range <= 1) return min;
    return int(std::uint32_t(min) + std::uint32_t(Sample() * range));
}

MGRandom::MGRandom() : _random(engine::randomInt(0, MBIG)) {}

// The product is rounded as a float before it is widened; computing it in double would move the
// threshold.
bool MGRandom::Lottery(int percentage) { return _random.Sample() < double(percentage * 0.01f); }

bool MGRandom::Lottery(float ratio) { return _random.Sample() < double(ratio); }

int MGRandom::LotteryIndex(std::span<const int> ratioList) {
    std::uint32_t sum = 0;
    for (int ratio : ratioList) sum += std::uint32_t(ratio);
    // A sum that overflows or lies below 0 (weights that no table has) leaves nothing to draw from.
    const int drawn = int(sum) <= 0 || int(sum) == MBIG ? 0 : _random.Next(0, int(sum) + 1);
    // Weights 1 and 3 draw from 0 to 4: 0 and 1 pick the first entry, 2 to 4 the second.
    std::uint32_t total = 0;
    for (std::size_t i = 0; i < ratioList.size(); ++i) {
        total += std::uint32_t(ratioList[i]);
        if (drawn <= int(total)) return int(i);
    }
    return int(ratioList.size()) - 1;
}
