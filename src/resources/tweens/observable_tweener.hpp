#pragma once
#include "core/game.hpp"
#include "engine/draw/color.hpp"
#include "resources/tweens/tq_tween_calculator.hpp"

/// Values on their way from one to another, as streams: one a frame, by the player's clock, anew at each subscription.
/// The first comes at once and is already a frame under way; the last is the curve's very end, and the stream ends a
/// frame later. With `isReverse` the curve is run backwards, from `to` to `from`.
struct ObservableTweener {
    using EaseType = TQTweenCalculator::EaseType;

    static Observable<float> FloatTweener(float from, float to, float easeTime, EaseType easeType = EaseType::linear,
                                          bool isReverse = false);
    static Observable<Vec2> Vector2Tweener(Vec2 from, Vec2 to, float easeTime, EaseType easeType = EaseType::linear,
                                           bool isReverse = false);
    static Observable<Vec3> Vector3Tweener(Vec3 from, Vec3 to, float easeTime, EaseType easeType = EaseType::linear,
                                           bool isReverse = false);
    static Observable<engine::Color> ColorTweener(engine::Color from, engine::Color to, float easeTime,
                                                  EaseType easeType = EaseType::linear, bool isReverse = false);
};
