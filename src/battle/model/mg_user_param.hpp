#pragma once
#include "core/records/battle.hpp"

/// How a player's side is played by the computer: his opponent's, or his own in auto play. The server sends it.
struct MGUserParam {
    using Logic = List<API_battle_getBattleInfo::logicInfo>;

    /// Without a record it thinks one move ahead and takes the best one.
    explicit MGUserParam(const Ref<API_battle_getBattleInfo::playerInfo>& record);

    int ThinkRank = 1;      ///< 1: its own move; 2: after the other side's; 3: after one of each
    int RandomRate = 0;     ///< how far below the best a move may score and still be chosen, in percent of the range
    int RandomRateRead = 0; ///< the same for the moves that it expects of the other side
    int MindNum = 1;        ///< how many moves the other side may have left for a cross-fire to be risked
    Logic LogicData;        ///< changes of the weights for its own moves, by situation
    Logic LogicDataRead;    ///< and for those that it expects
};
