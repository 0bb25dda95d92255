#include "engine/io/album.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include <cstdlib>
#include <filesystem>
#include <fstream>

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

/// A desktop keeps the names of such folders, in the player's language, in a file.
std::string picturesFolder() {
    if (const char* named = std::getenv("XDG_PICTURES_DIR"); named && *named) return named;
    const char *home = std::getenv("HOME"), *config = std::getenv("XDG_CONFIG_HOME");
    if (!home || !*home) return folders().data + "/album";
    const std::string start = "XDG_PICTURES_DIR=\"", atHome = "$HOME";
    std::ifstream names((config && *config ? config : home + std::string("/.config")) + "/user-dirs.dirs");
    for (std::string line; std::getline(names, line);) {
        if (!line.starts_with(start)) continue;
        std::string folder = line.substr(start.size(), line.rfind('"') - start.size());
        if (folder.starts_with(atHome)) folder.replace(0, atHome.size(), home);
        if (folder.starts_with('/')) return folder; // it may have no other form
    }
    return home + std::string("/Pictures");
}

void (*tellAlbum)(const std::string&) = [](const std::string&) {};

} // namespace engine
