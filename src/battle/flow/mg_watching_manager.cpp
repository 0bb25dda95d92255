#include "battle/flow/mg_watching_manager.hpp"
#include "battle/flow/battle_context.hpp"

MGWatchingManager::MGWatchingManager(const API_battle_getBattleInfo::result& record) {
    ParseBattleLogData(record.myBattleLog, false);
    ParseBattleLogData(record.enemyBattleLog, true);
}

void MGWatchingManager::ParseBattleLogData(const List<API_common::battleLog>& rows, bool isEnemy) {
    for (auto& row : rows) {
        WatchingInputData turn{{},
                               {row->POSITION_CODE_0, row->POSITION_CODE_1, row->POSITION_CODE_2, row->POSITION_CODE_3,
                                row->POSITION_CODE_4, row->POSITION_CODE_5, row->POSITION_CODE_6, row->POSITION_CODE_7,
                                row->POSITION_CODE_8},
                               {row->RESERVE_CODE_1, row->RESERVE_CODE_2, row->RESERVE_CODE_3, row->RESERVE_CODE_4,
                                row->RESERVE_CODE_5, row->RESERVE_CODE_6},
                               row->THINK_SECONDS};
        std::erase_if(turn._reserveList, [](int deckId) { return deckId <= 0; });
        auto& input = turn._inputData;
        if (row->FORECAST_FLG != 0) input.CrossFirePanel(isEnemy) = row->F_POSITION_CODE;
        if (row->DECK_ORDER != 0 && row->SKIP_FLG < 1) {
            for (int panel = 0; panel < 9; ++panel)
                if (turn._positionList[std::size_t(panel)] == row->DECK_ORDER) {
                    input.Id(isEnemy) = row->DECK_ORDER;
                    input.PanelID(isEnemy) = panel;
                }
        } else {
            input.NoMove(isEnemy) = true;
        }
        _turns[isEnemy].emplace(row->TURN, std::move(turn));
    }
}

std::map<int, int> MGWatchingManager::StartFormation() const {
    std::map<int, int> formation;
    auto start = _turns[0].find(0);
    if (start == _turns[0].end()) return formation;
    for (int panel = 0; panel < 9; ++panel)
        if (int deckId = start->second._positionList[std::size_t(panel)]; deckId > 0) formation.emplace(deckId, panel);
    int place = 0;
    for (int deckId : start->second._reserveList) formation.emplace(deckId, --place);
    return formation;
}

void MGWatchingManager::WatchingInputData::applytData(BattleContext& battle, bool isEnemy) const {
    auto &input = battle.TurnInputData, side = _inputData;
    input.Id(isEnemy) = side.Id(isEnemy);
    input.PanelID(isEnemy) = side.PanelID(isEnemy);
    input.CrossFirePanel(isEnemy) = side.CrossFirePanel(isEnemy);
    input.NoMove(isEnemy) = side.NoMove(isEnemy);
    battle.BattleInfo.SetReserveOrder(_reserveList, isEnemy);
}

void MGWatchingManager::SetListApplause(int turn) {
    _applauseCountDic.emplace(turn, _applauseCount);
    _applauseCount = 0;
}
