#pragma once
#include "core/settings/secrets.hpp"
#include "core/settings/tq_game_settings.hpp"
#include "core/settings/tq_resource_build_settings.hpp"
#include "engine/io/files.hpp"
#include "engine/io/folders.hpp"
#include <filesystem>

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
        fs::copy(SOURCE_DIR "/content/settings", root + "/content/resources/Settings");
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
