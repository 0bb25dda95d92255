#include "core/tq_debug.hpp"
#include <string>

void TQDebug::LogError(std::string_view message, std::string_view context) {
    engine::logError(std::string(message) + " (" + std::string(context) + ")");
}
