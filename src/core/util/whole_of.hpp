#pragma once
#include <algorithm>
#include <climits>

/// The whole part of a number that came from a server's: the largest there is where it has none. A count that runs up
/// to the largest `int` passes it as a `float`.
inline int wholeOf(double number) { return int(std::clamp<double>(number, INT_MIN, INT_MAX)); }
