#pragma once

class BattleContext;

/// What a tutorial lets its player do next, and what the other side then does. The talk beside the battle sets it.
/// Panels are 0 to 8; -1: none.
struct BattleInput {
    enum class BATTLE_INPUT_MODE : int { NONE, UNIT_MOVE, CROSSFIRE, CAPTURE };

    BATTLE_INPUT_MODE mode{};
    int movePlayerChrPanelID = -1, movePlayerTargetPanelID = -1;
    int moveEnemyChrPanelID = -1, moveEnemyTargetPanelID = -1;
    int crossfirePanelID = -1; ///< of captures too

    void setBattleInputMode(BATTLE_INPUT_MODE to) { mode = to; }
    void setBattlePlayerInput(int unitPanel, int to) { movePlayerChrPanelID = unitPanel, movePlayerTargetPanelID = to; }
    void setBattleEnemyInput(int unitPanel, int to) { moveEnemyChrPanelID = unitPanel, moveEnemyTargetPanelID = to; }
    void setBattleCrossfireInput(int panel) { crossfirePanelID = panel; }

    bool IsUnitMoveEnable() const { return mode == BATTLE_INPUT_MODE::UNIT_MOVE; }
    bool IsCressfireEnable() const { return mode == BATTLE_INPUT_MODE::CROSSFIRE; }
    bool IsCaptureEnable() const { return mode == BATTLE_INPUT_MODE::CAPTURE; }
    /// Is this where the cross-fire or the capture is to aim?
    bool isSameTargetPanel(int panel) const { return panel >= 0 && panel == crossfirePanelID; }

    /// Makes this move the player's choice of the turn. False, with nothing changed, unless it is the awaited one.
    bool setBattleUnitMove(BattleContext& battle, int deckID, int panel) const;
    /// The other side's choice.
    void setEnemyUnitMove(BattleContext& battle) const;
};
