#pragma once
#include "core/records/gym.hpp"
#include <optional>

// What a gym earns: its points in the war of the dojos, the rewards that they bring, and its master's stars.
namespace town {

struct WarPoints {
    int points;
    int best; ///< in this month
};
/// None until the gym has had a dojo.
std::optional<WarPoints> warPointsOf(int gym);
/// A line of gym-rewards.tsv that is reached by this goes into the diary.
void setWarPoints(int gym, int points);

/// Sends a member what the month's best has reached: each line once a month, whatever gyms he goes through.
void sendWarRewards(int player);
List<API_gym_getDetail::warReward> warRewardsOf(int player);

/// For whoever books an official battle that this player has won, after his count of wins has risen: his master gets
/// his stars, and the town talks of it.
void tellOfOfficialWin(int player);

} // namespace town
