#pragma once
#include <string>
#include <vector>

class BattleContext;
class MGChrParam;

/// The kind of an entry, by which it gets its icon.
enum class LOG_TYPE : int { NONE, ATTACK, DEAD, AWAKE, ABILITY, CROSSFIRE, GUARDIAN, RESERVE };

/// What happened in the last turn, ready to be shown. Nothing of it is saved or sent.
class MGBattleLogManager {
public:
    struct BattleLog {
        std::string _triggerFilePath, _targetFilePath;   ///< the units' icons; empty without a unit
        std::string _triggerFrameName, _targetFrameName; ///< and their frames
        std::string _logText, _logTypeIcon;
        bool _isEnemy = false, _isGuardian = false;
    };

    explicit MGBattleLogManager(BattleContext& battle);

    const std::vector<BattleLog>& BattleLogList() const { return _battleLogList; }
    int LogTurn() const { return _logTurn; }
    void AddBattleLog(const MGChrParam* trigger, const MGChrParam* target, std::string text, LOG_TYPE);
    /// A turn's moves begin: the entries of the one before go.
    void CleanUpBattleLog();

private:
    BattleContext& _battle;
    std::vector<BattleLog> _battleLogList;
    int _logTurn;
};
