#pragma once
#include "engine/play/ease.hpp"

/// The curves of sequences, between two values. `value` is the share of the way, 0 to 1.
struct EasingCurve {
    using EaseType = engine::Ease;

    static float GetValue(EaseType type, float start, float end, float value) {
        return start + (end - start) * engine::ease(type, value);
    }
    /// Between two angles in degrees, the shorter way round.
    static float CLerp(float start, float end, float value);
    /// A swing round 0 that dies away.
    static float Punch(float amplitude, float value);
};
