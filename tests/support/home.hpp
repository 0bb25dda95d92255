#pragma once
#include "support/player.hpp"

// A player on the home page. `Player::goesHome` leaves him there with nothing in the way.

/// Goes through the title, and no further: what the home page has to tell is still to come.
bool entersTown(Player&, const std::string& setUps = {});

/// Waits for the home page, and closes what that opens by itself. Units that wait for him stay in the stock.
bool settlesAtHome(Player&);

/// Swipes the menu to a cell and taps it: "ExpeditionCell", "HeroesCell", "PvPCell", "ShopCell", "IntrasquadGameCell",
/// "WatchingGameCell", "StageMakerCell".
bool opensCell(Player&, const std::string& cell);
