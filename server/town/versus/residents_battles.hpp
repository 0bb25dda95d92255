#pragma once
#include "town/versus/room.hpp"

// Residents fight one another, so that there is always something to watch. Such a battle is played whole when somebody
// first asks, and its turns come out one by one.
namespace town::versus {

/// For whoever lists battles: one has begun each minute, of which the last dozen are made; and every resident has
/// fought once before the town began.
void stageResidentsBattles();

/// The id of a resident's newest battle. He always has one.
int latestBattleOf(int resident);

/// Like `findRoom`, and those from before the town began are there too.
std::optional<Room> findBattle(int id);

} // namespace town::versus
