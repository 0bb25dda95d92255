#include "engine/io/archive.hpp"
#include "engine/io/archive_damage.hpp"
#include <algorithm>
#include <zlib.h>

namespace engine {

static std::vector<const Archive*> open;

Archive::Archive(const std::string& path) : _path(path), _file(path) {
    _file.run("SELECT name FROM sqlar ORDER BY name", {}, [&](auto& row) { _names.push_back(row.text(0)); });
    open.push_back(this);
}
Archive::~Archive() { std::erase(open, this); }

bool Archive::has(std::string_view name) const { return std::ranges::binary_search(_names, name); }

std::string Archive::read(std::string_view name) const try {
    std::string data;
    bool found = false;
    std::size_t size = 0;
    _file.run("SELECT data, sz FROM sqlar WHERE name = ?", {std::string(name)},
              [&](auto& row) { found = true, data = row.text(0), size = std::size_t(std::stoll(row.text(1))); });
    if (!found) throw DatabaseError("is not in the archive");
    if (data.size() == size) return data;
    // No file shrinks to less than a thousandth: whoever claims that would only fill the memory.
    if (size > data.size() * 1100) throw DatabaseError("is damaged", true);
    std::string whole(size, 0);
    uLongf length = size;
    if (uncompress(reinterpret_cast<Bytef*>(whole.data()), &length, reinterpret_cast<const Bytef*>(data.data()),
                   data.size()) != Z_OK ||
        length != size)
        throw DatabaseError("is damaged", true);
    return whole;
} catch (const DatabaseError& e) {
    if (e.damaged && archiveDamaged) archiveDamaged(_path);
    throw DatabaseError(_path + "/" + std::string(name) + ": " + e.what(), e.damaged);
}

const Archive* Archive::at(std::string_view path, std::string_view& name) {
    for (auto archive : open)
        if (path.size() > archive->_path.size() && path[archive->_path.size()] == '/' &&
            path.starts_with(archive->_path)) {
            name = path.substr(archive->_path.size() + 1);
            return archive;
        }
    return nullptr;
}

} // namespace engine
