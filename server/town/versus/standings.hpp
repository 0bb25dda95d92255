#pragma once
#include "town/frame/clock.hpp"
#include "town/versus/events.hpp"

// How players stand in each event. Ratings are in tenths.
namespace town::versus {

/// A row of the table `standing`. A resident's never changes.
struct Standing {
    int player;
    std::string event;
    int season;
    int rating = 0, best = 0;
    int won = 0, lost = 0, fought = 0;
    int streak = 0, longest = 0; ///< wins in a row: now, and at the most

    void save() const;
};

/// A season begins with nothing but half the ladder's rating of the last one in which he fought.
Standing standingOf(int player, const Event&, int season = seasonOf());
/// On the ladder.
inline int ratingOf(int player) { return standingOf(player, Event::ladder()).rating; }
/// Is this resident one of those who fight in it?
bool takesPart(const Row& resident, const Event&);
/// His place in the town, from 1.
int placeOf(int player, const Event&);

/// In all events but the free ones, over all seasons.
struct Score {
    int won, lost;
};
Score scoreOf(int player);

/// The row of versus-ranks.tsv.
const Row& rankOf(int rating);

} // namespace town::versus
