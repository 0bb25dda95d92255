#include "resources/tweens/easing_curve.hpp"
#include <cmath>
#include <numbers>

float EasingCurve::CLerp(float start, float end, float value) {
    const float way = end - start;
    return start + (way < -180 ? way + 360 : way > 180 ? way - 360 : way) * value;
}

float EasingCurve::Punch(float amplitude, float value) {
    constexpr float period = 0.3f;
    if (value == 1) return 0;
    return amplitude * std::exp2(-10 * value) * std::sin(value * 2 * std::numbers::pi_v<float> / period);
}
