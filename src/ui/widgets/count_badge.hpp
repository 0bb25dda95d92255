#pragma once
#include "engine/ui/label.hpp"

/// Writes how many things wait into a label that has the look `count-badge`. It shows only while there are some.
inline void showCountBadge(engine::UILabel& badge, int count) {
    badge.object()->setActive(count > 0);
    badge.setText(std::to_string(count));
}
