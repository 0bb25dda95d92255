#pragma once

/// The screen changes: what was preloaded and nobody waits for, nobody will. It ends, and its answer goes.
void forgetPreloads();
