#pragma once
#include "battle/model/battle_view.hpp"
#include "resources/minis/mini_chara_manager_base.hpp"

/// The player's mascot. It walks in beside the field when the battle plays by itself, cheers and suffers with his side,
/// and walks out when he takes over again. In tutorials it is always there; where it would be in the way, never.
class MGMiniCharaManager : public MiniCharaManagerBase {
public:
    using STATUS = MASCOT_STATUS;

    /// The battle plays by itself. Report `IDLE` after a change.
    bool isAuto = false;

    /// Loads the one that the battle's record names. A spectator has none.
    Routine Load();

    /// Something has happened to a side. Only the player's has a mascot to show it.
    void setStatus(bool isEnemy, STATUS);
    STATUS Status(bool isEnemy = false) const { return isEnemy ? currentStatusEnemy : currentStatusPlayer; }

private:
    void initMotion() override;
    STATUS idleStatus() const;
    void play(MOTION_TYPE, TIMES_PLAY);
    void motionCallback();

    STATUS currentStatusPlayer = STATUS::IDLE, currentStatusEnemy = STATUS::IDLE;
    MOTION_TYPE currentMotionPlayer = MOTION_TYPE::AUTO_OUT;
    bool isHidden = false;
};
