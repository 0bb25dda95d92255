#pragma once
#include "core/records/chara.hpp"

// Drawn, caught, given or bought, a servant first waits in its player's stock, until he has seen it arrive. So who
// quits in the middle of six draws finds the rest at home.
namespace town {

struct Arrival {
    std::string art;
    std::string skin = {}; ///< one that comes with it
    int id = 0;            ///< of its row
};

/// Returns the row's id.
int toStock(int player, const Arrival&);
/// The oldest first.
std::vector<Arrival> stockOf(int player);

/// What the client shows of them: reckoned in order, as if each new unit before had been taken.
List<API_common::getUnitResult> announce(int player, const std::vector<Arrival>&);
/// The same for these rows of his stock, as `give` returns them.
List<API_common::getUnitResult> announce(int player, const std::vector<int>& ids);

using API_chara_selectOverlapProcessing::Choice;

/// Makes it his, by what he owns now: a new unit joins him; a copy is mixed in, or becomes crystals if he says so or
/// the unit is full-grown. Returns how it went. It needn't be in the stock, and stays there if it is.
Ref<API_common::getUnitResult> receive(int player, const Arrival&, Choice);
/// Takes it out of the stock and receives it. None, and nothing changes, for an id that isn't in his stock.
Ref<API_common::getUnitResult> settle(int player, int id, Choice);

} // namespace town
