// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include "engine/ui/touchable.hpp"
#include <functional>
#include <string>

// Small components that a template puts on something to touch.

/// Tells which link in the label beside it was clicked.
class TQUtil_ClickLabelCallback : public Component, public engine::UITouchable {
public:
    std::function<void(const std::string& link)> _callback;
    void onClick() override;
};

/// Tells when it has been dragged up or down by another 100 units, and when it is let go in a flick.
class TQUtil_DragCallback : public Component, public engine::UITouchable {
public:
    static constexpr float DRAG_COUNT = 100, FLICK_COUNT = 40;
    std::function<void(Vec2)> callback;
    void onPress(bool down) override;
    void onDrag(Vec2 delta) override;
    bool keepsDrags() const override { return true; }

private:
    Vec2 _deltaSum, _lastDelta;
};

/// Tells when it is pressed, held, and let go. A hold is told once, or again and again. One that moves away from under
/// the finger, as in a list, counts as let go.
class TQUtil_HoldPressBtn : public Component, public engine::UITouchable {
public:
    static void describe(Describe<TQUtil_HoldPressBtn>);
    void SetActionHoldPress(std::function<void()> action) { _actionHoldPress = std::move(action); }
    void SetActionFirstPress(std::function<void()> action) { _actionFirstPress = std::move(action); }
    void SetActionRelease(std::function<void()> action) { _actionRelease = std::move(action); }
    bool pressed() const { return _pressed; }

    void onPress(bool down) override;
    void onUpdate() override;

private:
    void end();
    std::function<void()> _actionHoldPress, _actionFirstPress, _actionRelease;
    float _intervalAction = 0.7f; ///< seconds
    bool _isOneShot = true, _isIntervalAction = true, _pressed = false;
    double _nextTime = 0;
    Vec3 _posPress;
};
