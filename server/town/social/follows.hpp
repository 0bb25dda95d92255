#pragma once
#include "town/frame/clock.hpp"
#include <vector>

// Who follows whom, and who has blocked whom.
namespace town {

inline constexpr int mostFollowed = 10, mostFollowers = 30;

bool follows(int player, int other);
/// The oldest first.
std::vector<int> followedBy(int player);
std::vector<int> followersOf(int player);
/// 0 when he doesn't.
Time followsSince(int player, int other);
bool hasBlocked(int player, int other);
inline bool avoidEachOther(int a, int b) { return hasBlocked(a, b) || hasBlocked(b, a); }
/// 1: the viewer follows him, 2: he follows the viewer, 3: both.
int followDiv(int viewer, int player);
/// How many have followed him back since he last looked.
int newMirveksOf(int player);
/// How many have followed him since then, back or not.
int newFollowersOf(int player);

/// Returns 0, or the error code for what speaks against it; then nothing changes.
int follow(int player, int other);

} // namespace town
