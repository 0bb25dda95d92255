#pragma once
#include "engine/log.hpp"
#include <exception>
#include <initializer_list>
#include <string>
#include <string_view>

/// The log of the library. Errors are written wherever the client runs, what `Log` and `LogWarning` tell only when the
/// environment has MIRVEK_LOG=all: so no player's secret belongs in those either.
struct TQDebug {
    static bool tellsAll;

    static void LogError(std::string_view message) { engine::logError(message); }
    /// With the name of what it happened to.
    static void LogError(std::string_view message, std::string_view context);

    /// The parts in one line.
    template <class... A> static void Log(const A&... parts) {
        if (tellsAll) write("log: ", {text(parts)...});
    }
    template <class... A> static void LogWarning(const A&... parts) {
        if (tellsAll) write("warning: ", {text(parts)...});
    }
    template <class... A> static void LogException(const A&...) {}
    template <class... A> static void Assert(const A&...) {}
    template <class... A> static void DrawLine(const A&...) {}
    /// Doesn't run the action.
    template <class F> static void PlayDebugAction(const F&) {}

private:
    static void write(std::string line, std::initializer_list<std::string> parts);
    static std::string text(std::string_view words) { return std::string(words); }
    static std::string text(double number);
};

/// Handlers for callers that name none.
struct TQStubs {
    static void Nop() {}
    static void Throw(const std::exception_ptr& error) { std::rethrow_exception(error); }
    template <class T> static void Ignore(const T&) {}
};
