#pragma once
#include "core/records/battle.hpp"
#include "core/records/quest.hpp"
#include "engine/routine.hpp"

class BattleContext;
class MGChrParam;

/// What a battle asks of the other player and the server. Most answers are written into the battle, which looks for
/// them once a frame; each may end it instead.
class IBattleExchange {
public:
    virtual ~IBattleExchange() = default;

    /// This client has entered the turn. Sets `MGBattleInfo::IsEnemyStandby` when the other has as well.
    virtual void turnWait(BattleContext&) = 0;

    /// Sends this side's choice, then replaces `TurnInputData` and both benches by what the server has recorded of
    /// both sides. The battle waits for `IsEnemyInputEnd`: where the answer holds no choice, that is `_noEnemyMove`.
    virtual void choiceWait(BattleContext&) = 0;

    /// For a spectator: gives `WatchManager` the log from this turn on, as soon as both players have chosen.
    virtual void getBattleLog(BattleContext&) {}

    /// Does a capture succeed? The unit may be none: nobody stands where the item was thrown.
    using CaptureItem = API_battle_getBattleInfo::captureItemInfo;
    virtual engine::Task<Ref<API_quest_capture::result>> capture(BattleContext&, const MGChrParam*,
                                                                 const CaptureItem&) {
        co_return std::make_shared<API_quest_capture::result>();
    }
};
