#include "town/frame/dice.hpp"
#include "town/frame/area.hpp"
#include <random>

namespace town {

static std::mt19937_64 dice{std::random_device()()};

// Of 64 bits the remainder leans by less than anybody can measure, and is the same with every library.
int roll(int count) { return count > 0 ? int(dice() % unsigned(count)) : 0; }

static const Area area([](Town& town) {
    town.setUp("dice", [](int, const std::string& seed) { dice.seed(unsigned(wholeNumber(seed).value())); });
});

} // namespace town
