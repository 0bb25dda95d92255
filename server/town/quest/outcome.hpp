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

} // namespace town::quest
