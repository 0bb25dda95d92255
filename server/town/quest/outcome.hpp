#pragma once
#include "town/quest/stages.hpp"
#include "town/shop/goods.hpp"
#include "town/units/units.hpp"

namespace town::quest {

/// How a run or a lesson has ended.
struct Outcome {
    Deck deck;
    bool won = false;
    int exp = 0; ///< the base
    int turns = 0;
    bool continued = false, somebodyFell = false;
    std::vector<std::string> catches = {};
};

/// Gives him his catches, and for a win the missions newly met and whom the first clear frees. It leaves the experience
/// as a booking.
API_quest_getReward::result pay(int player, const Stage&, const Outcome&);

/// The bar at the top takes these as they are, so fill them last.
template <class R> void tellPurse(R& to, int player) {
    to.CurrentGem = amountOf(player, "gem");
    to.CurrentVm = amountOf(player, "star");
}

} // namespace town::quest
