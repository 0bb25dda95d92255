#include "battle/flow/battle_input.hpp"
#include "battle/flow/battle_context.hpp"

bool BattleInput::setBattleUnitMove(BattleContext& battle, int deckID, int panel) const {
    if (!IsUnitMoveEnable() || deckID <= 0 || deckID != battle.StageInfo.getCharaID(movePlayerChrPanelID, false) ||
        panel != movePlayerTargetPanelID)
        return false;
    battle.TurnInputData._playerId = deckID;
    battle.TurnInputData._playerPanelID = panel;
    return true;
}

void BattleInput::setEnemyUnitMove(BattleContext& battle) const {
    auto& input = battle.TurnInputData;
    const int unit = battle.StageInfo.getCharaID(moveEnemyChrPanelID, true);
    if (unit == -1) {
        input._noEnemyMove = true;
    } else {
        input._enemyId = unit;
        input._enemyPanelID = moveEnemyTargetPanelID;
    }
}
