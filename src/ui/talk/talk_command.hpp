#pragma once
#include <string>
#include <vector>

/// One command of a talk's step: a keyword, and fields behind commas. A field that isn't there, or is no number where
/// one is wanted, throws `std::invalid_argument`.
class TalkCommand {
public:
    explicit TalkCommand(const std::string& line);

    const std::string& keyword() const { return _words[0]; }
    /// Fields count from 1.
    bool has(std::size_t field) const { return field < _words.size(); }
    const std::string& text(std::size_t field) const;
    int whole(std::size_t field) const;
    float number(std::size_t field) const;

private:
    [[noreturn]] void fail() const;

    std::string _line;
    std::vector<std::string> _words;
};
