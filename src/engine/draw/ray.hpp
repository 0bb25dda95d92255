#pragma once
#include "engine/affine.hpp"

namespace engine {

/// A line in space that begins at a camera: what lies below a point of the screen.
struct Ray {
    Vec3 from, along;

    Vec3 at(float distance) const { return from + along * distance; }

    struct Hit {
        float distance = 0; ///< 0 or less: it passes by, or begins beyond
        Vec2 place;         ///< on the plane, in the object's own units
        explicit operator bool() const { return distance > 0; }
    };
    /// Where it meets the plane in which a flat object lies.
    Hit meet(const Affine& object) const;
};

} // namespace engine
