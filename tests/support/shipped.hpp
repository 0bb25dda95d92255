#pragma once
#include "core/settings/secrets.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/settings/tq_resource_build_settings.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include <filesystem>

/// A copy of one of our folders, in which an editor may have left links that lead nowhere.
inline void copyFolder(const std::string& from, const std::string& to) {
    std::filesystem::copy(from, to,
                          std::filesystem::copy_options::recursive | std::filesystem::copy_options::copy_symlinks);
}

/// An application of its own for a test: empty folders, shipped with the development settings.
class Shipped {
public:
    Shipped() {
        namespace fs = std::filesystem;
        std::string place = (fs::temp_directory_path() / "mirvek-XXXXXX").string();
        if (!mkdtemp(place.data())) throw std::runtime_error("no folder for the test");
        root = place;
        engine::folders() = {root + "/data", root + "/cache", root + "/content"};
        for (auto folder : {"/data", "/cache", "/content/streaming", "/content/resources"})
            engine::files::makeFolder(root + folder);
        copyFolder(SOURCE_DIR "/content/settings", root + "/content/resources/Settings");
        forget();
    }
    ~Shipped() {
        forget();
        engine::files::remove(root);
    }

    std::string root;

private:
    static void forget() { Secrets::Reload(), TQGameSettings::Reload(), TQResourceBuildSettings::Reload(); }
};
