#include "battle/flow/battle_input.hpp"
#include "battle/flow/battle_context.hpp"

bool BattleInput::isAccepted(const BattleContext& battle, const InputData& choice) const {
    switch (mode) {
    case BATTLE_INPUT_MODE::NONE: return false;
    case BATTLE_INPUT_MODE::UNIT_MOVE:
        return choice._playerId > 0 && choice._playerId == battle.StageInfo.getCharaID(movePlayerChrPanelID, false) &&
               choice._playerPanelID == movePlayerTargetPanelID;
    case BATTLE_INPUT_MODE::CROSSFIRE: return isSameTargetPanel(choice._cfPlayerToEnemyPanelID);
    case BATTLE_INPUT_MODE::CAPTURE: return isSameTargetPanel(choice._huntPanel);
    }
    return false;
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
