#pragma once
#include "battle/flow/battle_script.hpp"
#include <random>

/// Battles that nobody wrote: decks of units and skills from all written battles, with every effect and ailment, and
/// players who choose at random what the rules allow.
class RandomMatch {
public:
    explicit RandomMatch(unsigned seed);

    /// One side's record of the battle. The other's is the same with the sides exchanged.
    Competition_Data data(bool isOwner) const;
    static BattleTables& tables();

private:
    Competition_Data _data;
};

/// Chooses for its side whenever the battle asks.
class RandomPlayer : public IBattleView {
public:
    explicit RandomPlayer(unsigned seed) : _random(seed) {}
    void Input(InputData& input) override;

    BattleContext* battle = nullptr;

protected:
    int draw(int count) { return int(_random() % unsigned(count)); }
    /// A move, a cross-fire or none of both; now and then the player's bench in another order.
    void choose(InputData& input, bool isEnemy);

private:
    std::minstd_rand _random;
};

/// All that the rules know of a battle, the room owner's side first: equal on all clients that are in step.
std::string stateOf(const BattleContext& battle);
