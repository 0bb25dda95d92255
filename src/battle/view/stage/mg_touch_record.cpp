/*
 * Keeps one finger's drag, from its first panel through the frame of its release.
 */
#include "battle/view/stage/mg_touch_record.hpp"
#include <cmath>

void MGTouchRecord::hold(engine::Vec3 floor, std::optional<FieldPlace> panel) {
    // A finger that comes down right after a release starts afresh.
    if (_isDragEndNow) *this = {};
    _floor = floor;
    _end = panel;
    if (!_start) _start = panel;
}

void MGTouchRecord::lift() {
    if (isDragNow())
        _isDragEndNow = true;
    else
        *this = {};
}

bool MGTouchRecord::touchFieldIsPlayerArea() const {
    return std::abs(_floor.x) <= 240 && _floor.z >= 0 && _floor.z <= 330;
}
