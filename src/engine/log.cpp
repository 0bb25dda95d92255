#include "engine/log.hpp"
#include <cstdio>

namespace engine {

void (*logSink)(std::string_view) = [](std::string_view line) {
    std::fprintf(stderr, "error: %.*s\n", int(line.size()), line.data());
};

void logError(std::string_view line) { logSink(line); }

void (*report)(const std::exception_ptr&) = [](const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& e) {
        logError(e.what());
    } catch (...) {
        logError("an exception of an unknown kind");
    }
};

} // namespace engine
