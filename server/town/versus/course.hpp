#pragma once
#include "town/versus/room.hpp"

// How a room goes on. No thread does it: whoever looks at a room first lets happen what has fallen due.
//
//     open       until a guest joins          60 s (a challenge: 30 s), or 25 s without its owner; then void
//     placing    until both formations are in 90 s; then void
//     entering   until both are ready         90 s; then who isn't, loses
//     choosing   until both have chosen       60 s; then who hasn't, loses
//
// A resident waits a day in each of the last three, but not into the next season.
namespace town::versus {

/// The room as it is now, or none.
std::optional<Room> findRoom(int id);
/// Stores what a call has changed, and all that follows from it.
void goOn(Room&);

/// A player has one seat: the room of it, or none.
std::optional<Room> roomOf(int player);
/// Gives it up: a room that hasn't begun becomes void, a running battle is lost, a decided one is booked. Challenges
/// aimed at him become void.
void leave(int player);

/// Only the last of that.
void declineChallenges(int player);
/// Stores a new room with its owner, who has left any other.
void open(Room&, int owner, const Deck&);
/// The guest has sat down: the seed is drawn, and both place their units.
void match(Room&, Time at = now());
/// A real player becomes the guest of an open room.
void join(Room&, int guest, const Deck&);

/// The first verdict stands: these do nothing to a room that is over.
void concede(Room&, Side);
void invalidate(Room&);

/// As spectators are told it, who don't wait as long as a resident for who has left: he has given up. Never store that.
Room asWatched(Room);

} // namespace town::versus
