#pragma once
#include "engine/ui/panel.hpp"

namespace engine {

/// The depth of a panel that lies above all else of its page for a while: an open list, what hangs on the finger.
inline int depthAboveAll(const Object& object) {
    const auto* panel = object.above<UIPanel>();
    return (panel ? panel->depth() : 0) + 900;
}

} // namespace engine
