#pragma once

// What a stage costs. They come back by themselves, up to a store of 30; bought ones lie on top of that.
namespace town {

inline constexpr int fullAp = 30;

int apOf(int player);
/// False, and nothing changes, when he has too few.
[[nodiscard]] bool takeAp(int player, int points);

} // namespace town
