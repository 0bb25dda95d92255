#pragma once

namespace engine {

/// From now on a crash leaves its calls in the log, the innermost first. docs/start.md tells how to read them.
void traceCrashes();

} // namespace engine
