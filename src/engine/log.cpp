#include "engine/log.hpp"
#include <cstdio>
#include <ctime>

namespace engine {

void (*logSink)(std::string_view) = [](std::string_view line) {
    const bool isFault = !line.starts_with("log: ") && !line.starts_with("warning: ");
    const std::time_t now = std::time(nullptr);
    std::tm parts;
    char clock[16];
    std::strftime(clock, sizeof clock, "%T", localtime_r(&now, &parts));
    std::fprintf(stderr, "%s %s%.*s\n", clock, isFault ? "error: " : "", int(line.size()), line.data());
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
