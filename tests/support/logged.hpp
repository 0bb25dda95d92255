#pragma once
#include "engine/log.hpp"
#include <string>
#include <vector>

/// Collects what is logged as an error while it lives, in place of the standard error stream.
class Logged {
public:
    Logged() : _before(engine::logSink) {
        lines.clear();
        engine::logSink = [](std::string_view line) { lines.emplace_back(line); };
    }
    ~Logged() { engine::logSink = _before; }

    /// How many lines have this text.
    int count(std::string_view text) const {
        int n = 0;
        for (auto& l : lines) n += l.find(text) != l.npos;
        return n;
    }
    static inline std::vector<std::string> lines;

private:
    void (*_before)(std::string_view);
};
