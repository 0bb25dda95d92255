#pragma once
#include "town/versus/room.hpp"

// The townsfolk as opponents. To a client a resident is a person: he joins, places and chooses in his own time.
namespace town::versus {

/// What a client sends when any opponent will do.
inline constexpr std::string_view randomWatchword = "ほしぞらのうた";

/// From 1, a beginner, to 5.
int strengthOf(int resident);
/// A player's disciple, where it fights for him.
inline constexpr int disciplesStrength = 3;
/// Lets the computer play this side so well.
void teach(API_battle_getBattleInfo::playerInfo&, int strength);

/// Has a real player other than this one called lately? Then residents leave rooms to them for longer.
bool isAnybodyAbout(int player);
/// When one takes the empty seat of this open room; none when nobody comes.
std::optional<Time> residentDue(const Room&);
/// One of the three nearest in rating to who sits there whom the event lets in; never his last opponent.
int residentFor(const Seat&, const Event&);
/// He sits down, and his formation is as good as given.
void seatResident(Room&, Side, int resident);

} // namespace town::versus
