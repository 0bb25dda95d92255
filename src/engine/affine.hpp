#pragma once
#include "engine/object.hpp"

namespace engine {

/// Turns, sizes and moves points: three columns and a place.
struct Affine {
    Vec3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, at;

    /// What an object's own place, turn and size do to what lies in it.
    static Affine of(const Object&);
    /// The same through all its parents, to the tree's root.
    static Affine ofTree(const Object&);
    /// From its own space to that of an object above it.
    static Affine within(const Object&, const Object& above);

    Vec3 operator()(float u, float v) const { return x * u + y * v + at; }
    Vec3 operator()(Vec3) const;
    /// First `inner`, then this.
    Affine operator*(const Affine& inner) const;
    /// The way back.
    Affine inverse() const;
    /// The same for a point of a flat thing.
    Vec2 back(Vec2 point) const;
    /// How much longer a step along x becomes.
    float scale() const;

    /// The turn, in degrees, and the sizes that `of` would make this from. A slant is lost.
    Vec3 rotation() const;
    Vec3 sizes() const;
};

} // namespace engine
