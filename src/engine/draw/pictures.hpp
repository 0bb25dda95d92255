#pragma once
#include "engine/draw/renderer.hpp"
#include <unordered_map>

namespace engine {

/// A picture by name: a part of a texture, and its size in page units whatever its pixels are.
struct Picture {
    const Texture* texture = nullptr;
    float u = 0, v = 0, du = 0, dv = 0; ///< in texture pixels, from the top left
    float width = 0, height = 0;
    float scale = 1;  ///< its pixels a page unit
    bool rim = false; ///< clear pixels lie round it, so its edge can be drawn soft
    bool opaque = false;
};

/// Packs a folder of PNG files into few textures.
class Pictures {
public:
    void load(const std::string& folder, float scale);
    const Picture* find(const std::string& name) const;
    unsigned bytes() const;
    int textures() const { return _textures.size(); }
    double usage = 0;

private:
    std::unordered_map<std::string, Picture> _all;
    std::vector<std::unique_ptr<Texture>> _textures;
};

/// Places boxes row by row.
struct Shelves {
    int width, height, x = 0, y = 0, row = 0;
    bool place(int w, int h, int& px, int& py) {
        if (x + w > width) x = 0, y += row, row = 0;
        if (w > width || y + h > height) return false;
        px = x, py = y, x += w, row = std::max(row, h);
        return true;
    }
};

} // namespace engine
