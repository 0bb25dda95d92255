#pragma once
#include "battle/model/input_data.hpp"
#include "core/records/battle.hpp"
#include <array>
#include <map>

class BattleContext;

/// The log of a battle between two others, from which a spectator's client computes it, and the spectator's applause.
/// The first player of the log is shown as the player.
class MGWatchingManager {
public:
    explicit MGWatchingManager(const API_battle_getBattleInfo::result& record);

    /// One side's turn.
    struct WatchingInputData {
        InputData _inputData;
        std::array<int, 9> _positionList; ///< who stands on its panels after its move, by deck ids
        std::vector<int> _reserveList;    ///< its bench
        int _thinkTime;                   ///< seconds

        /// Makes it the side's choice of this turn.
        void applytData(BattleContext& battle, bool isEnemy) const;
    };

    /// Adds what the server has logged of a side. Turns that are known already stay as they are.
    void ParseBattleLogData(const List<API_common::battleLog>& rows, bool isEnemy);
    /// Where the player's side began: panels, or places on the bench from -1 on, by deck ids.
    std::map<int, int> StartFormation() const;
    /// Is this turn known of both sides?
    bool IsCount(int turn) const { return _turns[0].contains(turn) && _turns[1].contains(turn); }
    const WatchingInputData& getData(int turn, bool isEnemy) const { return _turns[isEnemy].at(turn); }

    /// Skips the players' times to think.
    bool IsTimeSkip() const { return _isTimeSkip; }
    void SwitchIsTimeSkip() { _isTimeSkip = !_isTimeSkip; }

    void AddApplause() { ++_applauseCount; }
    /// Closes the count of a turn.
    void SetListApplause(int turn);
    const std::map<int, int>& ApplauseCountDic() const { return _applauseCountDic; }

private:
    std::map<int, WatchingInputData> _turns[2];
    bool _isTimeSkip = false;
    int _applauseCount = 0;
    std::map<int, int> _applauseCountDic;
};
