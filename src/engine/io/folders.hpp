#pragma once
#include <string>
#include <string_view>

namespace engine {

/// Where the application keeps its files. Paths without a slash at their end.
struct Folders {
    std::string data;    ///< what must last: databases, preferences
    std::string cache;   ///< what can be fetched again; the system may empty it
    std::string content; ///< what was shipped with the application, only read

    /// The usual places of this system for an application of that name.
    static Folders usual(std::string_view application);

    /// Does this path lie in one of them, ".." and links followed?
    bool holds(std::string_view path) const;
};

/// The folders in use: the application sets them at its start, a test sets its own.
Folders& folders();

} // namespace engine
