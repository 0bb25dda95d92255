#pragma once
#include "engine/draw/texture.hpp"
#include <string>
#include <vector>

/// Where the picture of a character's part lies.
struct PartsData {
    /// Pixels from the upper left.
    struct Box {
        int x = 0, y = 0, width = 0, height = 0;
        bool operator==(const Box&) const = default;
    } uv;
    std::shared_ptr<engine::Texture> tex;
};

/// The parts of one sheet by their names, in the order in which they were written.
struct PartsLayout : std::vector<std::pair<std::string, PartsData>> {
    const PartsData* find(std::string_view name) const {
        for (auto& [called, part] : *this)
            if (called == name) return &part;
        return nullptr;
    }
};
