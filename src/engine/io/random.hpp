#pragma once
#include <cstddef>
#include <string>

namespace engine {

// Chance for looks and small choices. What another machine must repeat needs a generator of its own.

/// From `low` up to `high`, each as likely.
float randomFloat(float low = 0, float high = 1);

/// From `low` to `high - 1`; `low` when there is nothing between.
int randomInt(int low, int high);

/// Makes the numbers above repeat, for a test.
void seedRandom(unsigned seed);

/// Soft hills between 0 and 1, about one to a unit and the same at each call: for what is to flicker or drift.
float noise(float x, float y);

/// Bytes that nobody can foresee. Throws when the system has none.
std::string secureBytes(std::size_t count);

/// "8-4-4-4-12" small hexadecimal digits that nobody else draws.
std::string newGuid();

} // namespace engine
