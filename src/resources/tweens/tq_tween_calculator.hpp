#pragma once
#include <string_view>

/// Values on their way from a start to an end, for code that moves things by itself.
struct TQTweenCalculator {
    enum class EaseType {
        none, ///< stays at its start
        linear,
        spring,
        easeInQuad,
        easeOutQuad,
        easeInOutQuad,
        easeInCubic,
        easeOutCubic,
        easeInOutCubic,
        easeInQuart,
        easeOutQuart,
        easeInOutQuart,
        easeInQuint,
        easeOutQuint,
        easeInOutQuint,
        easeInSine,
        easeOutSine,
        easeInOutSine,
        easeInExpo,
        easeOutExpo,
        easeInOutExpo,
        easeInCirc,
        easeOutCirc,
        easeInOutCirc,
        easeInBounce,
        easeOutBounce,
        easeInOutBounce,
        easeInBack,
        easeOutBack,
        easeInOutBack,
        easeInElastic,
        easeOutElastic,
        easeInOutElastic
    };

    /// `value` is the share of the way, 0 to 1. Only `linear` and `spring` stay at their end beyond it.
    static float easingFromType(EaseType type, float start, float end, float value);
    static float easingFromType(float start, float end, float nowTime, float timeLength, EaseType type) {
        return easingFromType(type, start, end, nowTime / timeLength);
    }

    // The same by a curve's own name: `easeOutBack(start, end, value)`.
#define CURVE(name)                                                                                                    \
    static float name(float start, float end, float value) { return easingFromType(EaseType::name, start, end, value); }
#define FAMILY(name) CURVE(easeIn##name) CURVE(easeOut##name) CURVE(easeInOut##name)
    // clang-format off
    CURVE(linear) CURVE(spring) FAMILY(Quad) FAMILY(Cubic) FAMILY(Quart) FAMILY(Quint) FAMILY(Sine) FAMILY(Expo)
    FAMILY(Circ) FAMILY(Bounce) FAMILY(Back) FAMILY(Elastic)
#undef FAMILY
#undef CURVE

    /// Between two angles in degrees, the shorter way round.
    static float clerp(float start, float end, float value);
    // clang-format on
};

/// Templates name them as they name all curves: "outBack".
bool readText(std::string_view, TQTweenCalculator::EaseType&);

/// How something moves.
struct TQTweenData {
    enum class TweenLoopType { None, ReturnStart, Bounce };
    TweenLoopType LoopType = TweenLoopType::None;
    TQTweenCalculator::EaseType EaseType = TQTweenCalculator::EaseType::linear;
    float EaseTime = 0.1f; ///< seconds
};
