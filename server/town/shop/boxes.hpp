#pragma once
#include "core/records/gacha.hpp"
#include "town/frame/tables.hpp"
#include "town/shop/stock.hpp"

// The merchant's boxes: the rows of shop-boxes.tsv.
namespace town {

/// The one of this week, with its pickups.
const Row& weeksBox();
/// That one, and then those that are always there.
std::vector<const Row*> boxesOnSale();

struct Odds {
    std::string art;
    int stars;
    double percent;
    bool pickup;
};
/// What one draw from it can bring, the rarest first.
std::vector<Odds> oddsOf(const Row& box);

/// One or six, by the town's dice. Nothing is paid, and nothing given.
std::vector<Arrival> drawFrom(const Row& box, int count);

/// What gacha/getList tells him.
API_gacha_getList::result boxList(int player);

} // namespace town
