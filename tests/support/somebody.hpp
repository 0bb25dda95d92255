#pragma once
#include <string>

/// Set-ups for each new player of the tests, so that they can all be played as somebody else. PLAYER names him:
///
///     a hero's word, as hari    all heroes are his, and this is his current one
///     rich                      he owns everything, full-grown, and more money than he can spend
///
/// What a test arranges comes after them. It may want things that hold for the usual player alone, and fail.
std::string somebody();
