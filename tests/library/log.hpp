#pragma once
#include "engine/log.hpp"
#include <string>
#include <utility>

/// Takes the log's lines instead of showing them.
class Log {
public:
    Log() { text.clear(); }
    ~Log() { engine::logSink = _before; }
    inline static std::string text;

private:
    void (*_before)(std::string_view) = std::exchange(engine::logSink,
                                                      [](std::string_view line) { text += std::string(line) + "\n"; });
};
