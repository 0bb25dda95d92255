#pragma once
#include "engine/draw/assets.hpp"
#include "engine/io/folders.hpp"
#include <filesystem>

/// For a test that starts the game many times: each start would load the same pictures anew.
inline std::vector<std::shared_ptr<void>> holdPictures() {
    namespace fs = std::filesystem;
    std::vector<std::shared_ptr<void>> held;
    const std::string resources = engine::folders().content + "/resources";
    for (auto& file : fs::directory_iterator(resources + "/atlases"))
        if (file.path().extension() == ".atlas") held.push_back(engine::assets::atlasFrom(file.path()));
    for (auto& file : fs::directory_iterator(resources + "/textures"))
        if (file.path().extension() == ".png") held.push_back(engine::assets::textureFrom(file.path()));
    return held;
}
