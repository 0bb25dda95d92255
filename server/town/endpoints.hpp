#pragma once
#include "http/game_server.hpp"
#include "town/players.hpp"

// What the endpoints do, a function for each part of the game. They refer to all that they are handed as long as the
// server runs.

/// The way to the title and past it: initialize, session, registration, takeover.
void offerAccounts(GameServer&, Players&, const World&);
/// What the navigation shows: counts, emblem, banner and badges; action points for gems.
void offerNavigation(GameServer&, Players&);

/// Stories and tips, and the navigator with her questions. `file` has them, as the content tool wrote them down.
void offerTalks(GameServer&, Players&, const std::string& file);
