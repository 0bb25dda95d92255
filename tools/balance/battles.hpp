#pragma once
#include "battle/flow/battle_context.hpp"
#include "battle/flow/battle_script.hpp"

// Battles that two minds fight without a picture.

/// How one chooses. `attacks`: he looks for damage, and hardly minds his own.
struct Mind {
    int depth, range, read, daring;
    bool attacks = false;

    void teach(API_battle_getBattleInfo::playerInfo&) const;
};
/// As the game's own auto play, and as a player who looks one move ahead.
inline constexpr Mind usual{2, 10, 0, 2}, careless{1, 40, 0, 1, true};

BattleTables& battleTables();

struct Outcome {
    bool won;
    int turns;
};
/// A versus battle, whose sides stand where their units' `POSITION_CODE` says.
Outcome fight(Competition_Data);

// Battles of random legal decks, usual against usual. Each prints lines "WON FOUGHT WHAT".

/// With each unit.
void compareUnits(int seed, int battles);
/// With each deck of decks.txt, so many each.
void compareDecks(int seed, int battles);
/// Against each strength of the residents, so many each: by the usual player, and by the careless one.
void compareStrengths(int seed, int battles);
