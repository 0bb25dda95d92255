#pragma once

/// How a versus battle stands, as the server tells it in `bStatus`.
enum class STATUS_PVP : int {
    NOT_JOIN_BATTLE,
    WAIT_MATCHING,
    SELECT_PARTY,
    SELECT_FORMATION,
    WAIT_SELECT_FORMATION,
    MOVE_CHARACTER, ///< the turn may begin
    WAIT_MOVE_CHARACTER,
    END = 8,
    TIME_OVER,
    ALREADY_RESIGN,
    TIME_OVER_MATCHING,
    VIEWING,
    INPUT_COMPLETE ///< both choices of the turn are in
};

/// In `errorCd` of a versus battle's answers.
enum class BATTLE_ERROR : int { NORMAL, INVALID_BATTLE = 3112 };
