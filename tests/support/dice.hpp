#pragma once
#include <random>
#include <string>

/// A seed after which the town's first roll of a hundred is this one.
inline std::string diceFor(int roll) {
    unsigned seed = 0;
    while (int(std::mt19937_64(seed)() % 100) != roll) ++seed;
    return "dice " + std::to_string(seed);
}
