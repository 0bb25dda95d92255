#pragma once
#include "battle/flow/competition_data.hpp"
#include "battle/model/battle_save.hpp"
#include "battle/model/input_data.hpp"
#include <deque>
#include <optional>

class BattleContext;

/// Keeps a quest battle while it is fought: its choices, turn by turn. A battle that was left is played again from
/// them, out of sight, up to where it was. It stands before the battle, which may have to be fetched first.
class MGSaveManager {
public:
    /// Without battle information in the record there is a battle to resume: it is read from the save. Any other quest
    /// battle begins a new one.
    MGSaveManager(IBattleSave& store, const Competition_Data& data);

    /// Does the save hold a battle? Throws when it is damaged.
    static bool IsSaveData(IBattleSave& store);

    // A battle to resume: what its record needs before the server can be asked for the rest

    bool IsSave() const { return _battleID != 0; }
    int BattleID() const { return _battleID; }
    ::BattleType BattleType() const { return _battleType; }
    const std::map<int, int>& PlayerDec() const { return _playerDec; }
    /// Has the battle gone on elsewhere? Then the server lists a catch that none of the turns has made.
    bool IsOutdated(const List<API_battle_getBattleInfo::capturedInfo>& listed) const;

    /// The opponents, by deck order, that were caught before the battle's first turn: those whom the server lists then.
    /// What it lists later has been caught by one of the turns.
    std::vector<int> CaughtBefore(const List<API_battle_getBattleInfo::capturedInfo>& listed);

    /// What the local tables said of ailments when the quest battle began. Empty in a new battle, and in the save of an
    /// older version.
    std::string AilmentRules() const;
    /// They are written with the next turn.
    void KeepAilmentRules(std::string rules);

    // The turns that are played again

    bool IsSaveLoading() const { return !_turns.empty(); }
    bool IsLastTurn() const { return _turns.size() == 1; }
    const ChosenTurn& GetInputData() const { return _turns.front(); }
    void RemoveInputData() { _turns.pop_front(); }
    void EndLoading() { _turns.clear(); }
    /// How far it is, up to 1 in the last turn. A single turn has no gauge.
    std::optional<double> LoadingRate() const;

    /// Writes the turns so far, unless they are being played again.
    void Save(const BattleContext& battle);
    /// The battle is over.
    void Clear();

private:
    std::vector<int> savedCatches() const;
    void restore();
    void write();

    IBattleSave& _store;
    int _battleID = 0;
    ::BattleType _battleType{};
    std::map<int, int> _playerDec;
    std::deque<ChosenTurn> _turns;
    std::size_t _maxSaveCount = 0;
};
