#pragma once
#include "engine/log.hpp"
#include <exception>
#include <string>

/// The engine's log in every build, for whoever hunts a fault. What players get shouldn't call it.
struct JumpableStackDebug {
#ifdef NDEBUG
    static constexpr bool isDebugBuild = false;
#else
    static constexpr bool isDebugBuild = true;
#endif
    /// Stops in the debugger.
    static void Break() { __builtin_debugtrap(); }
    static void DebugBreak() { Break(); }

    static void Log(std::string_view message) { engine::logError("log: " + std::string(message)); }
    static void LogWarning(std::string_view message) { engine::logError("warning: " + std::string(message)); }
    static void LogError(std::string_view message) { engine::logError(message); }
    static void LogException(const std::exception& e) { engine::logError(e.what()); }
};
