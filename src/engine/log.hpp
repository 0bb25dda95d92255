#pragma once
#include <exception>
#include <string_view>

namespace engine {

/// One line for whoever looks for a fault. Never put a text in it that a player or the server keeps secret.
void logError(std::string_view line);

/// Where the lines go: the standard error stream, unless a test or the application sets it.
extern void (*logSink)(std::string_view line);

/// Where an exception goes that nobody caught: the log, unless a test sets it.
extern void (*report)(const std::exception_ptr&);

/// Calls `f`; what it throws is reported, and the caller goes on.
template <class F> void guarded(F f) {
    try {
        f();
    } catch (...) {
        report(std::current_exception());
    }
}

} // namespace engine
