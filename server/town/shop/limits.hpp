#pragma once
#include <string_view>

// How often a player has done what he may do only so often: bought a ware, sold a unit.
namespace town {

enum class Per { Week, Life };

int timesDone(int player, std::string_view what, Per);
void countDone(int player, std::string_view what, Per);

} // namespace town
