#pragma once
#include "battle/flow/battle_script.hpp"

/// A written battle that the computer plays on both sides: to balance units, and to compare its ways of thinking
/// (`tools/tournament`).
class ComputerMatch {
public:
    explicit ComputerMatch(const nlohmann::json& file);

    struct Players {
        int thinkRank[2] = {2, 2}; ///< by side, the written one first
        bool isOwner = true;       ///< does the written side act first where both act at once?
        int turnLimit = 50;
    };
    struct Outcome {
        MGDef::RESULT result;
        int turns;
        bool isByLimit; ///< nobody had won when the last turn was over
    };
    /// Plays it through. `beforeChoice` is called each turn, before the sides choose.
    Outcome Play(int seed, const Players& players, const std::function<void(BattleContext&)>& beforeChoice = {});

    const Text& Name(bool isEnemy) const;

private:
    Competition_Data _data;
    BattleTables _tables;
};
