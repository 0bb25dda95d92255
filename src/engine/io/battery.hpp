#pragma once

namespace engine {

struct Battery {
    float level = -1; ///< 0 to 1, or -1 when the device doesn't tell, as one without a battery
    bool charging = false;
};

/// What the device says now: the system, unless a test sets its own.
extern Battery (*battery)();

} // namespace engine
