#include "core/tq_debug.hpp"
#include <cstdlib>
#include <fmt/format.h>

void TQDebug::LogError(std::string_view message, std::string_view context) {
    engine::logError(std::string(message) + " (" + std::string(context) + ")");
}

bool TQDebug::tellsAll = [] {
    const char* wish = std::getenv("MIRVEK_LOG");
    return wish && std::string_view(wish) == "all";
}();

void TQDebug::write(std::string line, std::initializer_list<std::string> parts) {
    for (auto& part : parts) line += part;
    engine::logError(line);
}

std::string TQDebug::text(double number) { return fmt::format("{}", number); }
