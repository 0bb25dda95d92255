#pragma once
#include "core/records/common.hpp"
#include <string>

/// By how much an effect changes a unit's HP, attack and speed. Speed is counted in tenths.
struct ParamAmounts {
    int hp = 0, atk = 0, spd = 0;

    /// Those of an effect record.
    static ParamAmounts of(const API_common::skillEffectInfo& info) {
        return {info.PARAM_1, info.PARAM_2, info.PARAM_3};
    }
    bool isAny() const { return hp > 0 || atk > 0 || spd > 0; }
    /// What is shown on a unit: a line for each amount above 0.
    std::string Text(char sign) const;
};
