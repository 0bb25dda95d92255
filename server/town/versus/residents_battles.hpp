#pragma once
#include "town/versus/room.hpp"

// Residents fight one another, so that there is always something to watch. Such a battle is played whole when somebody
// first asks, and its turns come out one by one.
namespace town::versus {

/// For whoever lists battles: one has begun each minute, and every resident has fought once before the town began. A
/// call fights four of them at most, so that it costs little: the newest, then one of each whom he follows, then
/// others.
void stageResidentsBattles(const std::vector<int>& followed);

/// The id of a resident's newest battle. He always has one.
int latestBattleOf(int resident);

/// Like `findRoom`, and those from before the town began are there too.
std::optional<Room> findBattle(int id);

} // namespace town::versus
