#pragma once
#include "core/game.hpp"

class BattleContext;

/// What the player sees of a battle's end. Each routine ends when that may go on.
struct ResultShow {
    /// Why it ended before a side had won, if that needs saying. It stays until the result covers it.
    static Routine CreateMessageObject(BattleContext&);
    /// The losers fall, and music, mascots, field and cut-in tell the result.
    static Routine SetEndText(BattleContext&);
};
