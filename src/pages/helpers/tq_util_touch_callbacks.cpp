/*
 * Turns presses, drags and clicks into callbacks, each of which may be left unset. The drag
 * component sums its steps and starts afresh at every press and release. The hold component shares
 * its state between onPress and onUpdate: a press starts the time, updates watch the time and the
 * object's place, and end() closes the press.
 */
#include "pages/helpers/tq_util_touch_callbacks.hpp"
#include "engine/io/clock.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/pointer.hpp"
#include <cmath>

COMPONENT(TQUtil_ClickLabelCallback)
COMPONENT(TQUtil_DragCallback)
COMPONENT(TQUtil_HoldPressBtn)

void TQUtil_ClickLabelCallback::onClick() {
    auto* label = get<engine::UILabel>();
    if (!_callback || !label) return;
    const std::string link = label->linkAt(engine::Pointer::of(*this).position());
    if (!link.empty()) _callback(link);
}

void TQUtil_DragCallback::onPress(bool down) {
    // The last step alone decides, not the whole way: 50 up or down is a flick, 40 isn't yet. It
    // has to be looked at before the sums are cleared below.
    const bool isFlick = !down && std::abs(_lastDelta.y) > FLICK_COUNT && engine::Pointer::of(*this).lifted();
    if (isFlick && callback) callback(_lastDelta);
    _deltaSum = _lastDelta = {};
}

void TQUtil_DragCallback::onDrag(Vec2 delta) {
    _lastDelta = delta;
    _deltaSum += delta;
    if (std::abs(_deltaSum.y) <= DRAG_COUNT) return;
    if (callback) callback(_deltaSum);
    // The rest counts towards the next call and keeps its sign: 250 is told in one call and leaves
    // 50, -130 leaves -30.
    _deltaSum.y = std::fmod(_deltaSum.y, DRAG_COUNT);
}

void TQUtil_HoldPressBtn::describe(Describe<TQUtil_HoldPressBtn> d) {
    d.field("_intervalAction", &TQUtil_HoldPressBtn::_intervalAction)
        .field("_isOneShot", &TQUtil_HoldPressBtn::_isOneShot);
}

void TQUtil_HoldPressBtn::onPress(bool down) {
    if (!down) {
        // When moving away has already ended the press, _pressed is false and the release isn't
        // told a second time.
        if (_pressed) end();
        return;
    }
    _pressed = _isIntervalAction = true;
    _nextTime = engine::realTime() + _intervalAction;
    _posPress = object()->worldPosition();
    if (_actionFirstPress) _actionFirstPress();
}

void TQUtil_HoldPressBtn::end() {
    _pressed = false;
    if (_actionRelease) _actionRelease();
}

void TQUtil_HoldPressBtn::onUpdate() {
    if (!_pressed) return;
    constexpr float movedAway = 17; // page units
    const Vec3 now = object()->worldPosition();
    if (std::hypot(now.x - _posPress.x, now.y - _posPress.y) >= movedAway) return end();
    if (engine::realTime() < _nextTime) return;
    _nextTime = engine::realTime() + _intervalAction;
    if (_isIntervalAction && _actionHoldPress) _actionHoldPress();
    // A one-shot stays silent from here until the next press sets the flag again. Otherwise the
    // hold is told after each further _intervalAction.
    _isIntervalAction &= !_isOneShot;
}
