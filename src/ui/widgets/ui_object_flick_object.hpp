// Nothing uses it yet.
#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "engine/ui/touchable.hpp"
#include <functional>

/// Tells of flicks over its object's widget: drags that are far enough, and are let go while they still move.
class UIObject_FlickObject : public TQCustomBehaviour, public engine::UITouchable {
public:
    static void describe(Describe<UIObject_FlickObject>);

    /// Hears each one: true when it went to the left.
    void CallbackFunc(std::function<void(bool)> callback) { _callbackFunc = std::move(callback); }

private:
    void onCreate() override;
    void onDragStart() override;
    void onDrag(Vec2 step) override;
    void onDragEnd() override;

    float _flickDist = 50;
    float _flickTimeSpan = 0.5f;   ///< seconds from its last movement
    bool _isMoveDistCheck = false; ///< does a long drag count, however long it rests?
    float _moveDistCheckRange = 300;

    double _startTime = 0; ///< of its last movement
    Vec2 _moveVector;
    std::function<void(bool)> _callbackFunc;
};
