#include "engine/log.hpp"
#include <cstdio>

namespace engine {

void (*logSink)(std::string_view) = [](std::string_view line) {
    const bool isFault = !line.starts_with("log: ") && !line.starts_with("warning: ");
    std::fprintf(stderr, "%s%.*s\n", isFault ? "error: " : "", int(line.size()), line.data());
};

/// JSON's reader quotes where it stopped, which may be within a password.
void logError(std::string_view line) { logSink(line.substr(0, line.find("; last read: "))); }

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
