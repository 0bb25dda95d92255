#include "app/app_custom_behaviour.hpp"
#include "engine/play/tween.hpp"

void AppCustomBehaviour::describe(Describe<AppCustomBehaviour> d) {
    d.operation("startTween", &AppCustomBehaviour::startTween).operation("endTween", &AppCustomBehaviour::endTween);
}

void AppCustomBehaviour::Tween_MoveTarget(Vec3 target, float time, engine::Ease easeType) {
    startTween();
    moveTo(target, time, easeType).subscribe(this, [this] { endTween(); });
}

void AppCustomBehaviour::Tween_MoveTarget(Vec3 target, float time, engine::Ease easeType, std::string callback) {
    moveTo(target, time, easeType).subscribe(this, [this, callback = std::move(callback)] {
        if (!callback.empty()) engine::callOperation(*object(), callback, {}, "the end of a move");
    });
}

Observable<engine::Unit> AppCustomBehaviour::moveTo(Vec3 target, float time, engine::Ease easeType) {
    target.z = object()->position().z;
    return engine::Tween::begin(object(), "position", time, target, easeType)->finished.take(1);
}
