// Nothing uses it yet.
#pragma once
#include "core/tq_custom_behaviour.hpp"

/// Pans and zooms flat things towards a point, shakes its cameras, and holds the time for a blow. The stage has a
/// camera of its own and needs none.
class MGCameraMover : public TQCustomBehaviour {
public:
    static constexpr float BASE_CAMERA_MOVE_WIDTH = 125, BASE_CAMERA_VIEW_WIDTH = 640;
    static constexpr float SCREEN_WIDTH = BASE_CAMERA_VIEW_WIDTH + 2 * BASE_CAMERA_MOVE_WIDTH;
    static void describe(Describe<MGCameraMover>);

    Vec3 Pos() const { return _nowPosition; }
    float Scale() const { return _nowScale; }

    /// Brings a point to the middle. `speed`: about how many seconds that takes.
    void setTarget(Vec3 point, float scale, float speed);
    void resetTarget(float speed) { setTarget({}, 1, speed); }
    void setOffset(Vec3 offset) { _offsetPos = offset; }
    /// What is moved and zoomed.
    void AddTargetTransform(Object&);

    /// `length` to either side, frame by frame.
    void setShake(float seconds, int length) { _shakeTime = seconds, _shakeLength = length; }
    /// One step of that, as each frame takes it.
    void UpdateShake(float seconds);
    /// The game's time runs at `scale` for this frame and so many more.
    void setHitStop(int frameCount, float scale) { run(hitStop(frameCount, scale)); }

    void onUpdate() override;

private:
    void OnDestroySafety() override;
    Routine hitStop(int frameCount, float scale);

    std::vector<Handle<Object>> _targetTransformList, _cameraTrsList;
    Vec3 _targetPos, _offsetPos, _nowPosition;
    float _targetScale = 1, _nowScale = 1, _speed = 1, _shakeTime = 0;
    int _shakeLength = 0;
    bool _holdsTime = false;
};
