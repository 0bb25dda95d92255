#pragma once
#include "core/records/common.hpp"

/// A servant in a hero's deck: what he costs there.
struct OtherUserDeckCharacterInfo {
    enum class Affinity { None, Good, Great };

    OtherUserDeckCharacterInfo(Ref<API_common::charaInfo> servant, const API_common::charaInfo& hero);

    Ref<API_common::charaInfo> record;
    int CostCorrection = 0;             ///< 0 or less: all that his kins take off
    Affinity affinity = Affinity::None; ///< the best that one of them has
    bool IsPossess = true;              ///< else a mark says that the deck's owner hasn't got him

    int Cost() const { return record->COST + CostCorrection; }
    /// With the sign and the colour of his affinity.
    std::string CostText() const;
};
