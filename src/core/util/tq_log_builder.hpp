// Nothing uses it yet.
#pragma once
#include <string>
#include <string_view>

/// A text of many lines, indented by level.
class TQLogBuilder {
public:
    void Add(std::string_view str) {
        _log.append(std::size_t(IndentLevel > 0 ? 4 * IndentLevel : 0), ' ').append(str) += '\n';
    }
    void IndentUp() { ++IndentLevel; }
    /// True: back at the left edge.
    bool IndentDown() { return !--IndentLevel; }
    const std::string& getLog() const { return _log; }

    int IndentLevel = 0;

private:
    std::string _log;
};
