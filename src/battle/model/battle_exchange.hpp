#pragma once

class BattleContext;

/// What a battle asks of the other player, the server or a save file. The answers are written into the battle, which
/// looks for them once a frame.
class IBattleExchange {
public:
    virtual ~IBattleExchange() = default;

    /// This client has entered the turn. Sets `MGBattleInfo::IsEnemyStandby` when the other has as well.
    virtual void turnWait(BattleContext&) = 0;

    /// Sends this side's choice, then replaces `TurnInputData` and both benches by what the server has recorded of
    /// both sides.
    virtual void choiceWait(BattleContext&) = 0;
};
