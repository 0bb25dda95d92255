/*
 * Walks generated number sequences and compares what comes out with expected lists. Reading goes
 * through a helper that stops after a given count, so endless sequences can be checked too. The
 * random test hands its own source to the sequence and watches that source's draw counter, which
 * tells making a sequence from walking it.
 */
#include "core/util/enumerable_generator.hpp"
#include <gtest/gtest.h>

using TQLib::EnumerableGenerator;
using TQLib::IEnumerableExtensions;

static std::vector<int> first(int count, const TQLib::Sequence<int>& numbers) {
    std::vector<int> all;
    for (int n : IEnumerableExtensions::SkipTake(numbers, 0, count)) all.push_back(n);
    return all;
}

TEST(EnumerableGenerator, CountsAndRepeats) {
    using List = std::vector<int>;
    auto range = EnumerableGenerator::Range(5, 3);
    EXPECT_EQ(first(9, range), (List{5, 6, 7}));
    EXPECT_EQ(first(9, range), (List{5, 6, 7})) << "each walk begins anew";
    EXPECT_EQ(first(9, EnumerableGenerator::Range(0)), List{});
    // The second value is 2147483647, the greatest int. A count of 3 would need 2147483648, and
    // below it is refused by the call itself, before a walk.
    EXPECT_EQ(first(9, EnumerableGenerator::Range(2147483646, 2)), (List{2147483646, 2147483647}));
    EXPECT_EQ(first(3, EnumerableGenerator::Infinite()), (List{0, 1, 2}));
    EXPECT_EQ(first(9, EnumerableGenerator::Repeat(4, 2)), (List{4, 4}));
    EXPECT_EQ(first(9, EnumerableGenerator::Return(4)), List{4});
    EXPECT_EQ(first(9, EnumerableGenerator::Empty<int>()), List{});
    EXPECT_THROW(EnumerableGenerator::Range(-1), std::out_of_range);
    EXPECT_THROW(EnumerableGenerator::Range(2147483646, 3), std::out_of_range);
    EXPECT_THROW(EnumerableGenerator::Repeat(1, -1), std::out_of_range);
}

TEST(EnumerableGenerator, RandomNumbersAreDrawnWhenTheyAreReached) {
    SubtractiveRandom random(1), same(1);
    auto numbers = EnumerableGenerator::Random(10, 20, 3, random);
    EXPECT_EQ(random.Drawn(), 0u);
    auto drawn = first(9, numbers);
    // Braces evaluate from left to right, so the twin draws its three numbers in the order of the
    // walk.
    EXPECT_EQ(drawn, (std::vector{same.Next(10, 20), same.Next(10, 20), same.Next(10, 20)}));
    EXPECT_EQ(first(9, EnumerableGenerator::Random(6, 0, random)), std::vector<int>{});
    EXPECT_EQ(random.Drawn(), 3u);
    EXPECT_THROW(first(1, EnumerableGenerator::InfiniteRandom(-1)), std::out_of_range);
}
