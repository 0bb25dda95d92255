#pragma once
#include "core/game.hpp"
#include "engine/io/clock.hpp"

/// Cuts long work into pieces, one a frame: `co_await slice.CheckPoint()` wherever it may rest.
class TimeSlice {
public:
    static constexpr double sliceTime = 0.1; ///< real seconds

    /// Goes on at once, unless the slice is used up.
    Routine CheckPoint() {
        if (engine::realTime() - sliceCheckTime <= sliceTime) co_return;
        sliceCheckTime = engine::realTime();
        co_await nextFrame();
    }

private:
    double sliceCheckTime = engine::realTime();
};
