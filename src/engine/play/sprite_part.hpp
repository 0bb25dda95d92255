#pragma once
#include "engine/describe.hpp"
#include "engine/draw/blend.hpp"
#include "engine/draw/color.hpp"
#include "engine/draw/rect.hpp"
#include <array>

namespace engine {

/// One joint or picture of the `SpriteAnimation` above it. It takes the parts below its object along. A subclass knows
/// how it stands on each frame.
class SpritePart : public Component {
public:
    static void describe(Describe<SpritePart>) {}

    /// In pixels of the sheets, y down.
    struct Pose {
        Vec2 position, scale{1, 1};
        float rotation = 0; ///< degrees, clockwise
        Color color;

        // Its own picture: nothing of this reaches the parts below.
        int sheet = -1;             ///< none: it shows nothing
        Rect pixels;                ///< from the upper left of the sheet,
        Vec2 sheetSize;             ///< if that is so large
        Vec2 pivot;                 ///< the point of the picture that lies on the joint, from its upper left
        Vec2 mirror{1, 1};          ///< -1 turns it over
        std::array<Vec2, 4> bend{}; ///< moves its corners: upper left, upper right, lower left, lower right
        float priority = 0;         ///< the lower lies below
        Blend blend = Blend::Over;
    };
    virtual Pose pose(int frame) const = 0;
    /// What it has to tell on this frame; mostly nothing.
    virtual std::string_view userData(int) const { return {}; }

    /// Hides its own picture, whatever it plays.
    void hide(bool hidden) { _hidden = hidden, object()->touch(); }
    bool hidden() const { return _hidden; }

private:
    bool _hidden = false;
};

} // namespace engine
