#pragma once
#include "core/records/pvp.hpp"
#include "town/versus/room.hpp"

// What a battle brings a player: rating, stars, awards, experience.
namespace town::versus {

/// What makes a match worth more stars to one side.
struct Stakes {
    bool isUpset;        ///< the other's rating is well above his
    bool isStreak;       ///< he has won his last battle in this event
    bool isAmongFriends; ///< each follows the other
};
Stakes stakesOf(const Room&, Side);

/// Who sits there, as `viewer` sees him: in a ranked event with its rating. Where his disciple fights, he goes by its
/// name and rating.
Ref<API_common::userInfo> describeSeat(const Room&, Side, int viewer);

/// How a battle that is over has ended for a side: `give_up` and `victoryDiv`.
Result outcomeFor(const Room&, Side);

/// What a rating becomes by this result. A stronger opponent brings more and costs less; beginners lose nothing.
int ratingAfter(const Room&, Side, Result, int before);

/// Gives a seat what this result brings: once, and never in an invalid battle. The room is the caller's to save.
void book(Room&, Side, Result);
/// What his result page shows. Empty until he is booked.
API_pvp_endGame::result resultOf(const Room&, Side);

/// Over all ranked events, a day's battles bring stars until he has won or fought so many.
inline constexpr int winsWithStars = 5, battlesWithStars = 20;

/// Over all seasons.
int ladderWinsWith(int player, const std::string& hero);

/// A nearby battle brings medals: the first of the day against each opponent, up to so many a day.
inline constexpr int mostNearbyMedals = 5;
int nearbyMedalsToday(int player);
bool bringsNearbyMedal(int player, int opponent);

} // namespace town::versus
