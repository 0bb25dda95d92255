/*
 * Pins the exact numbers a seed gives and what weighing and sorting make of them. The draws form
 * one stream, so a method that took one draw more or less would shift the results after it; the
 * tests therefore also look at the generator's next number.
 */
#include "core/mg_random.hpp"
#include <gtest/gtest.h>
#include <string>

TEST(MGRandom, EveryClientDrawsTheseNumbers) {
    // A ranged number is its plain draw scaled to the range: for seed 12345, 1317118433 /
    // 2147483647 is about 0.613, which gives 61 of 100. The sign of 12345 makes no difference.
    struct {
        int seed;
        std::vector<int> plain, ranged;
    } cases[] = {
        {0,
         {1976681210, 551155468, 2145952487, 324791282, 261666074, 1334032169},
         {92, 25, 99, 15, 12, 62, 78, 69, 81, 76, 88, 47}},
        {1,
         {787814235, 446536433, 2047446447, 542114668, 1948695961, 780511039},
         {36, 20, 95, 25, 90, 36, 75, 60, 83, 35, 85, 54}},
        {12345,
         {1317118433, 1814323887, 1564632889, 974916349, 349212483, 1408647073},
         {61, 84, 72, 45, 16, 65, 22, 47, 3, 81, 55, 23}},
        {-12345,
         {1317118433, 1814323887, 1564632889, 974916349, 349212483, 1408647073},
         {61, 84, 72, 45, 16, 65, 22, 47, 3, 81, 55, 23}},
        {2147483647,
         {1976681210, 551155468, 2145952471, 324791282, 261666074, 1334032169},
         {92, 25, 99, 15, 12, 62, 78, 69, 81, 76, 88, 47}},
        {INT32_MIN,
         {787814235, 446536433, 2047446431, 542114668, 1948695961, 780511039},
         {36, 20, 95, 25, 90, 36, 75, 60, 83, 35, 85, 54}},
    };
    for (auto& c : cases) {
        MGRandom plain(c.seed), ranged(c.seed);
        std::vector<int> a, b;
        for (int i = 0; i < 6; ++i) a.push_back(plain.GetNext());
        for (int i = 0; i < 12; ++i) b.push_back(ranged.GetRangeNumber(0, 100));
        EXPECT_EQ(a, c.plain) << c.seed;
        EXPECT_EQ(b, c.ranged) << c.seed;
    }
}

TEST(MGRandom, WeighsAnIndexAndSkipsDrawsThatDecideNothing) {
    MGRandom random(12345), untouched(12345);
    std::vector<int> weights{2000, 3000, 5000}, drawn;
    for (int i = 0; i < 12; ++i) drawn.push_back(random.LotteryIndex(weights));
    // The weights add up to 10000. The first draw, about 6133, lies past 2000 + 3000 and picks
    // index 2; the fifth, about 1626, picks index 0.
    EXPECT_EQ(drawn, (std::vector<int>{2, 2, 2, 1, 0, 2, 1, 1, 0, 2, 2, 1}));

    MGRandom idle(12345);
    EXPECT_EQ(idle.GetRangeNumber(5, 6), 5);
    EXPECT_EQ(idle.GetRangeNumber(0, 0), 0);
    EXPECT_EQ(idle.LotteryIndex({}), -1);
    EXPECT_EQ(idle.LotteryIndex(std::vector<int>{0, 0}), 0);
    // idle has taken nothing from its stream: a single possible result, an empty range or no
    // weight at all needs no draw.
    EXPECT_EQ(idle.GetNext(), untouched.GetNext());
}

TEST(MGRandom, SortsComparePairsInTheAgreedOrder) {
    struct Unit {
        const char* name;
        int speed;
    };
    std::vector<Unit> units{{"P1", 30}, {"P2", 20}, {"P3", 30}, {"E1", 30}, {"E2", 40}, {"E3", 20}};
    MGRandom random(12345);
    int draws = 0;
    // A tie is drawn anew at each asking, so the comparison is no consistent order, as std::sort
    // would require. Which pairs are compared, and when, decides the result.
    QuickSort(units, [&](const Unit& a, const Unit& b) {
        if (a.name == b.name) return 0;
        if (a.speed != b.speed) return a.speed - b.speed;
        return ++draws, random.GetRangeNumber(-1, 2);
    });
    std::string order;
    for (auto u = units.rbegin(); u != units.rend(); ++u) order += u->name;
    EXPECT_EQ(draws, 6);
    EXPECT_EQ(random.GetNext(), 492395062);
    EXPECT_EQ(order, "E2P3P1E1E3P2");
}
