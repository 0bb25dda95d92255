#pragma once
#include <string_view>

// Missions count what the areas `tally`. Nothing is stored of them but which rewards were taken.
namespace town {

/// Has he reached the goal of this row of home-missions.tsv: today, if it is a daily one?
bool isCleared(int player, std::string_view mission);

/// How many rewards he can fetch now.
int rewardsWaiting(int player);

/// His rating in tenths has changed. Missions keep the best that he ever had.
void noteRating(int player, int rating);

} // namespace town
