#pragma once
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Why a file can't be read or written, told apart as far as a player can do something about it.
struct FileError : std::runtime_error {
    enum Kind {
        Missing,   ///< the file or its folder isn't there
        TooLong,   ///< the path is
        Invalid,   ///< the path can't name a file
        Malformed, ///< this file system takes no such name
        Denied,
        Full,   ///< no room is left
        Failed, ///< anything else
    };
    FileError(Kind kind, const std::string& text) : std::runtime_error(text), kind(kind) {}
    Kind kind;
};

/// Files and folders by path. All throw `FileError` for what can't be done. An open `Archive` counts as a folder that
/// can only be read.
namespace files {

bool exists(const std::string& path);
std::string read(const std::string& path);

/// Writes all or nothing: a kill or a full disk leaves the old file as it was. Its folder must be there.
void write(const std::string& path, std::string_view bytes);

/// Makes a folder with all above it; none when it is there already.
void makeFolder(const std::string& path);

/// The folder that holds this path.
std::string folderOf(const std::string& path);

/// The names in a folder, sorted; empty when it isn't there.
std::vector<std::string> list(const std::string& folder);

/// Removes a file, or a folder with all that it holds. Nothing happens when there is none.
void remove(const std::string& path);

/// Gives a file a new path, in place of what stands there.
void move(const std::string& from, const std::string& to);

} // namespace files
} // namespace engine
