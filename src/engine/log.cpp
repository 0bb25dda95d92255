#include "engine/log.hpp"
#include <cstdio>

namespace engine {

void (*logSink)(std::string_view) = [](std::string_view line) {
    std::fprintf(stderr, "error: %.*s\n", int(line.size()), line.data());
};

void logError(std::string_view line) { logSink(line); }

} // namespace engine
