#pragma once
#include "core/game.hpp"

/// Lights the wooden tag of a board's tab.
inline void moveCursor(Object& cursor, const Object& tab) {
    cursor.setPosition({tab.position().x, cursor.position().y, cursor.position().z});
}
