#pragma once
#include "core/game.hpp"
#include "core/records/battle.hpp"

/// Changes to a battle of others that has been fetched.
void enterAsSpectator(int battleID, Ref<API_battle_getBattleInfo::result>);

/// Fetches a battle of others, notes it as watched, and changes to it. A failure asks the player.
Routine watchBattle(int battleID);
/// The same from a link in a message: it is new each time, and not noted.
Routine watchLinkedBattle(int battleID);
