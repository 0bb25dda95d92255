#pragma once
#include "engine/log.hpp"
#include <exception>
#include <string_view>

/// The log of the library. Only errors are written, wherever the client runs; the rest marks what a debug build may
/// show.
struct TQDebug {
    static void LogError(std::string_view message) { engine::logError(message); }
    /// With the name of what it happened to.
    static void LogError(std::string_view message, std::string_view context);

    template <class... A> static void Log(const A&...) {}
    template <class... A> static void LogWarning(const A&...) {}
    template <class... A> static void LogException(const A&...) {}
    template <class... A> static void Assert(const A&...) {}
    template <class... A> static void DrawLine(const A&...) {}
    /// Doesn't run the action.
    template <class F> static void PlayDebugAction(const F&) {}
};

/// Handlers for callers that name none.
struct TQStubs {
    static void Nop() {}
    static void Throw(const std::exception_ptr& error) { std::rethrow_exception(error); }
    template <class T> static void Ignore(const T&) {}
};
