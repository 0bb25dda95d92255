#pragma once
#include "support/player.hpp"

// A player on the home page. `Player::goesHome` leaves him there with nothing in the way.

/// Goes through the title, and no further: what the home page has to tell is still to come.
bool entersTown(Player&, const std::string& setUps = {});

/// Waits for the tutorial's first story, and sends him home with the rest behind him.
bool skipsTutorial(Player&);

/// From now on no page has a first-time tip for him, and the exchange knows his age.
void knowsTheTown(Player&);

/// Closes the page in front without a touch: for one that the test isn't about.
bool closesFrontPage(Player&);

/// Waits for the home page, and closes what that opens by itself. Units that wait for him stay in the stock.
bool settlesAtHome(Player&);

/// Swipes the menu to a cell and taps it: "ExpeditionCell", "HeroesCell", "PvPCell", "ShopCell", "IntrasquadGameCell",
/// "WatchingGameCell", "StageMakerCell".
bool opensCell(Player&, const std::string& cell);

/// Waits until a unit is presented, chooses "btNext", "btMix" or "btExchange", says yes if he is asked, and taps
/// through the rest until its page has gone.
bool meetsUnit(Player&, const std::string& button = "btNext");
