#pragma once
#include "core/tq_debug.hpp"

/// The game's log is the library's.
using AppDebug = TQDebug;
