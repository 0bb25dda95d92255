#include "resources/tweens/observable_tweener.hpp"
#include <cmath>

Observable<float> ObservableTweener::FloatTweener(float from, float to, float easeTime, EaseType easeType,
                                                  bool isReverse) {
    return engine::stream<float>([=](engine::Out<float> out) -> Routine {
        for (float elapsed = 0, share = 0; share < 1;) {
            elapsed += float(out.frames().unscaledDelta);
            share = elapsed < easeTime ? elapsed / easeTime : 1;
            out(TQTweenCalculator::easingFromType(easeType, from, to, isReverse ? 1 - share : share));
            co_await nextFrame();
        }
    });
}

Observable<Vec2> ObservableTweener::Vector2Tweener(Vec2 from, Vec2 to, float easeTime, EaseType easeType,
                                                   bool isReverse) {
    return FloatTweener(0, 1, easeTime, easeType, isReverse).map([=](float share) {
        return Vec2{std::lerp(from.x, to.x, share), std::lerp(from.y, to.y, share)};
    });
}

Observable<Vec3> ObservableTweener::Vector3Tweener(Vec3 from, Vec3 to, float easeTime, EaseType easeType,
                                                   bool isReverse) {
    return FloatTweener(0, 1, easeTime, easeType, isReverse).map([=](float share) {
        return Vec3{std::lerp(from.x, to.x, share), std::lerp(from.y, to.y, share), std::lerp(from.z, to.z, share)};
    });
}

Observable<engine::Color> ObservableTweener::ColorTweener(engine::Color from, engine::Color to, float easeTime,
                                                          EaseType easeType, bool isReverse) {
    return FloatTweener(0, 1, easeTime, easeType, isReverse).map([=](float share) { return mix(from, to, share); });
}
