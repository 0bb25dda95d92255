#pragma once
#include <string_view>

namespace engine {

/// One line for whoever looks for a fault. Never put a text in it that a player or the server keeps secret.
void logError(std::string_view line);

/// Where the lines go: the standard error stream, unless a test or the application sets it.
extern void (*logSink)(std::string_view line);

} // namespace engine
