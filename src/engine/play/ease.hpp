#pragma once
#include <string_view>

namespace engine {

/// The course of a motion. "In" starts slowly, "out" ends slowly; back, elastic and spring swing beyond their end.
enum class Ease : unsigned char {
    Linear,
    Spring,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InSine,
    OutSine,
    InOutSine,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBounce,
    OutBounce,
    InOutBounce,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic
};

/// How far the motion has come at `t`, both from 0 to 1. Only Linear and Spring stay at their end when `t` goes on.
float ease(Ease, float t);

/// "linear", "outQuad", "inOutBack" …
bool readText(std::string_view, Ease&);

} // namespace engine
