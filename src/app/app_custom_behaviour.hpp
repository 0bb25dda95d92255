#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "engine/play/ease.hpp"

/// The base of the game's views: it can move its object, and knows whether it is still moving.
class AppCustomBehaviour : public TQCustomBehaviour {
public:
    static void describe(Describe<AppCustomBehaviour> d);

    bool isTweenActive() const { return tweenActiveCount > 0; }
    int getTweenActiveCount() const { return tweenActiveCount; }
    void startTween() { ++tweenActiveCount; }
    void endTween() { --tweenActiveCount; }

    /// Moves the object to the target's x and y within its parent; it counts as a tween until it is there.
    void Tween_MoveTarget(Vec3 target, float time, engine::Ease easeType);
    /// The same without counting. At the end the operation `callback` of the object is called, unless that is empty.
    void Tween_MoveTarget(Vec3 target, float time, engine::Ease easeType, std::string callback);

private:
    Observable<engine::Unit> moveTo(Vec3 target, float time, engine::Ease easeType);

    int tweenActiveCount = 0;
};
