#pragma once
#include "core/game.hpp"

class BattleContext;

/// The last phase of a battle that is seen: the server confirms the end, the player sees the result and may pay for
/// another try, the server gets its report, and the next screen comes. After a tutorial's battle its talk goes on.
Routine MGPhase_BattleEnd(BattleContext& battle);

/// A spectator leaves, at the end or before it: the server hears his applause, and the list of battles comes.
Routine endWatching(BattleContext& battle);
