#pragma once
#include <vector>

/// What both sides chose in one turn. A unit is named by its deck order, a panel by 0 to 8 on the field it lies on.
struct InputData {
    int _playerId = 0, _enemyId = 0; ///< the unit that moves; 0: none
    int _playerPanelID = -1, _enemyPanelID = -1;
    int _cfPlayerToEnemyPanelID = -1, _cfEnemyToPlayerPanelID = -1; ///< where the cross-fire aims; -1: none
    int _huntPanel = -1;                                            ///< where the player tries to capture; -1: nowhere
    int _huntCharacterID = 0;                                       ///< the unit whose capture is confirmed
    int _huntItemID = 0;
    bool _noMove = false, _noEnemyMove = false;

    int PlayerThinkTime = 0, EnmThinkTime = 0; ///< whole seconds

    // The same by side
    int& Id(bool isEnemy) { return isEnemy ? _enemyId : _playerId; }
    int& PanelID(bool isEnemy) { return isEnemy ? _enemyPanelID : _playerPanelID; }
    int& CrossFirePanel(bool isEnemy) { return isEnemy ? _cfEnemyToPlayerPanelID : _cfPlayerToEnemyPanelID; }
    bool& NoMove(bool isEnemy) { return isEnemy ? _noEnemyMove : _noMove; }

    bool IsPlayerInputEnd() const {
        return _playerId != 0 || _cfPlayerToEnemyPanelID != -1 || _huntPanel != -1 || _noMove;
    }
    bool IsEnemyInputEnd() const { return _enemyId != 0 || _cfEnemyToPlayerPanelID != -1 || _noEnemyMove; }
};

/// All that a turn follows from, to play it again.
struct ChosenTurn {
    InputData input;
    std::vector<int> reserve; ///< the player's bench, by deck ids
};
