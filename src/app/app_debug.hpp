#pragma once
#include "core/tq_debug.hpp"

/// The game's log is the library's: `LogError` writes, `Log` and `LogWarning` don't.
using AppDebug = TQDebug;
