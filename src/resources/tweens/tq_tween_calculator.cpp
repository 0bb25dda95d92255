#include "resources/tweens/tq_tween_calculator.hpp"
#include "core/tq_debug.hpp"
#include "resources/tweens/easing_curve.hpp"

// The engine's curves stand in the same order, without `none`.
static_assert(int(engine::Ease::InOutElastic) + 1 == int(TQTweenCalculator::EaseType::easeInOutElastic));

float TQTweenCalculator::easingFromType(EaseType type, float start, float end, float value) {
    if (type == EaseType::none) return start;
    if (type < EaseType::none || type > EaseType::easeInOutElastic) {
        TQDebug::LogError("nothing this type.");
        return start;
    }
    return EasingCurve::GetValue(engine::Ease(int(type) - 1), start, end, value);
}

float TQTweenCalculator::clerp(float start, float end, float value) { return EasingCurve::CLerp(start, end, value); }

bool readText(std::string_view text, TQTweenCalculator::EaseType& type) {
    engine::Ease curve;
    if (!readText(text, curve)) return false;
    type = TQTweenCalculator::EaseType(int(curve) + 1);
    return true;
}
