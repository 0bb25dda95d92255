#pragma once
#include "battle/model/input_data.hpp"

class BattleContext;

/// What a tutorial lets its player do next, and what the other side then does. The talk beside the battle sets it.
/// Panels are 0 to 8; -1: none.
struct BattleInput {
    enum class BATTLE_INPUT_MODE : int { NONE, UNIT_MOVE, CROSSFIRE, CAPTURE };

    BATTLE_INPUT_MODE mode{};
    int movePlayerChrPanelID = -1, movePlayerTargetPanelID = -1;
    int moveEnemyChrPanelID = -1, moveEnemyTargetPanelID = -1;
    int crossfirePanelID = -1; ///< of captures too

    /// Is this the choice that the tutorial waits for?
    bool isAccepted(const BattleContext& battle, const InputData& choice) const;
    /// The other side's choice.
    void setEnemyUnitMove(BattleContext& battle) const;
};
