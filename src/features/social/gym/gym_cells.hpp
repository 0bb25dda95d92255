#pragma once
#include "core/records/gym.hpp"

/// A line of the gym war's rewards: they hang on one cord.
struct GymWarStep {
    Ref<API_gym_getDetail::warReward> reward;
    bool isLast = false;
};
