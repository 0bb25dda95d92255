#pragma once
#include "engine/object.hpp"

namespace engine {

class Texture;

/// A part of a texture, and how large it is on the page whatever its pixels are.
struct Picture {
    const Texture* texture = nullptr;
    float left = 0, top = 0, width = 0, height = 0; ///< pixels of the texture, from its upper left
    float scale = 1;                                ///< its pixels a page unit
    float slice[4] = {}; ///< left, right, top, foot: what keeps its size when it is stretched
    float cut[4] = {};   ///< the same sides: clear page units that its file left out
    bool rim = false;    ///< clear pixels lie round it, so that its edge is drawn soft

    /// In page units, with what was cut off.
    Vec2 size() const { return {width / scale + cut[0] + cut[1], height / scale + cut[2] + cut[3]}; }
};

} // namespace engine
