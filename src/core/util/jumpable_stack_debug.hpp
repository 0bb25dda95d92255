#pragma once
#include "engine/draw/color.hpp"
#include "engine/log.hpp"
#include "engine/object.hpp"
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

    /// Shows a line between two points of a page or a stage, for `duration` seconds or else one frame. Without
    /// `depthTest` nothing there hides it.
    static void DrawLine(engine::Object& space, engine::Vec3 start, engine::Vec3 end, engine::Color color = {},
                         double duration = 0, bool depthTest = true);
    static void DrawRay(engine::Object& space, engine::Vec3 start, engine::Vec3 dir, engine::Color color = {},
                        double duration = 0, bool depthTest = true) {
        DrawLine(space, start, start + dir, color, duration, depthTest);
    }

    static void Log(std::string_view message) { engine::logError("log: " + std::string(message)); }
    static void LogWarning(std::string_view message) { engine::logError("warning: " + std::string(message)); }
    static void LogError(std::string_view message) { engine::logError(message); }
    static void LogException(const std::exception& e) { engine::logError(e.what()); }
};
