#pragma once

/// Sends what is written to the standard output to the engine's log, where a phone's can be read.
struct EngineSystemConsoleRedirector {
    static void Redirect();
};
