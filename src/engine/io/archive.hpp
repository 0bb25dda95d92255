#pragma once
#include "engine/io/database.hpp"
#include <unordered_map>

namespace engine {

/// Many files in one: an SQLite archive, as `sqlite3 -A` writes it. While it is open, `files::read` finds its files
/// below its own path, as if it were a folder:
///
///     Archive faces("cache/faces");
///     Image::read("cache/faces/ada.png");
class Archive {
public:
    /// Throws `DatabaseError` for what is no archive.
    explicit Archive(const std::string& path);
    ~Archive();
    Archive(const Archive&) = delete;

    const std::string& path() const { return _path; }
    const std::vector<std::string>& names() const { return _names; }
    bool has(std::string_view name) const;
    /// Throws `DatabaseError` when there is no such file, or it is damaged.
    std::string read(std::string_view name) const;

    /// The open archive that a path leads into, whose name in there is put into `name`; or none.
    static const Archive* at(std::string_view path, std::string_view& name);

private:
    std::string _path;
    mutable Database _file;
    std::vector<std::string> _names; ///< sorted
};

} // namespace engine
