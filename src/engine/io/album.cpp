#include "engine/io/album.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include <cstdlib>
#include <filesystem>

namespace engine {

static void addToFolder(const std::string& path) {
    const std::string album = folders().data + "/album/", name = std::filesystem::path(path).filename();
    const std::string picture = files::read(path);
    files::makeFolder(album);
    std::string place = album + name;
    for (int number = 2; files::exists(place); ++number) place = album + std::to_string(number) + "-" + name;
    files::write(place, picture);
}

void (*addToAlbum)(const std::string&) = addToFolder;

std::string picturesFolder() {
    if (const char* named = std::getenv("XDG_PICTURES_DIR"); named && *named) return named;
    const char* home = std::getenv("HOME");
    return home && *home ? home + std::string("/Pictures") : folders().data + "/album";
}

void (*tellAlbum)(const std::string&) = [](const std::string&) {};

} // namespace engine
