/*
 * Eases a position and a scale towards a target and writes them to the listed objects, while the
 * cameras are shaken apart from that. Setters only store goals; onUpdate does the moving. A hit
 * stop runs beside it as a routine and slows the shared frame clock.
 */
#include "battle/view/stage/mg_camera_mover.hpp"
#include <algorithm>

COMPONENT(MGCameraMover)

void MGCameraMover::describe(Describe<MGCameraMover> d) { d.field("_cameraTrsList", &MGCameraMover::_cameraTrsList); }

void MGCameraMover::setTarget(Vec3 point, float scale, float speed) {
    _targetPos = point;
    _targetScale = std::max(scale, 1.f);
    _speed = std::max(speed, 0.1f);
}

void MGCameraMover::AddTargetTransform(Object& moved) {
    if (std::ranges::none_of(_targetTransformList, [&](auto& one) { return one.get() == &moved; }))
        _targetTransformList.emplace_back(&moved);
}

void MGCameraMover::onUpdate() {
    // Each frame covers a share of what remains: 0.02 s at a speed of 0.1 covers a fifth. The
    // limit of 1 prevents overshooting after a long frame.
    const float seconds = float(frames().delta), share = std::min(seconds / _speed, 1.f);
    UpdateShake(seconds);
    // The sign is turned because the things move and not the viewer: to bring a point on the right
    // to the middle, they go left.
    _nowPosition += (-(_targetPos * _targetScale) - _offsetPos - _nowPosition) * share;
    _nowScale += (_targetScale - _nowScale) * share;
    // Half of what the scaled picture has beyond the view: 125 at scale 1, 570 at scale 2. As the
    // target scale is at least 1, the bounds stay in order for clamp.
    const float bound = (_targetScale * SCREEN_WIDTH - BASE_CAMERA_VIEW_WIDTH) / 2;
    _nowPosition.x = std::clamp(_nowPosition.x, -bound, bound);
    for (auto& moved : _targetTransformList) {
        if (!moved) continue;
        moved->setPosition(_nowPosition);
        moved->setScale({_nowScale, _nowScale, 1});
    }
}

void MGCameraMover::UpdateShake(float seconds) {
    // The sign flips at each step, so a length of 5 gives -5, 5, -5, and 0 once the time is used
    // up.
    _shakeLength = _shakeTime > 0 ? -_shakeLength : 0;
    _shakeTime = std::max(_shakeTime - seconds, 0.f);
    for (auto& camera : _cameraTrsList)
        if (camera) camera->setPosition({float(_shakeLength), 0, 0});
}

Routine MGCameraMover::hitStop(int frameCount, float scale) {
    _holdsTime = true;
    frames().scale = scale;
    for (int frame = 0; frame <= frameCount; ++frame) co_await nextFrame();
    frames().scale = 1;
    _holdsTime = false;
}

// A routine cut short can't restore the clock itself, so an object that goes during a hit stop
// does it here.
void MGCameraMover::OnDestroySafety() {
    if (_holdsTime) frames().scale = 1;
}
