#pragma once
#include "engine/describe.hpp"
#include "engine/draw/color.hpp"
#include <array>

namespace engine {

/// Up to four numbers, as tweens and timelines move them: a number, a place, a size or a colour.
struct Numbers : std::array<float, 4> {
    Numbers() : array{} {}
    /// One number stands for all that a value has.
    Numbers(float all) : array{all, all, all, all} {}
    Numbers(Vec2 v) : array{v.x, v.y} {}
    Numbers(Vec3 v) : array{v.x, v.y, v.z} {}
    Numbers(Color c) : array{c.r, c.g, c.b, c.a} {}
};
/// Some share of the way between two.
Numbers between(const Numbers& from, const Numbers& to, float share);
/// "0.5", "1,2,3" or a colour. How many there are; 0 when it isn't numbers.
int readNumbers(std::string_view text, Numbers&);

/// A value that timelines and tweens write by name. An object has "position", "scale", "rotation", "worldPosition" and
/// "active"; its components add the fields that they describe: "color", or "UIPanel.alpha" when it matters which
/// component. One number of a value is reached as "position.x" or "color.a"; "alpha" is the panel's or the widget's,
/// whichever there is.
class Property {
public:
    Property() = default;
    /// None when the object has no such value.
    Property(Object&, std::string_view name);

    /// Is there such a value, and is its object still there?
    explicit operator bool() const { return _component || (_ofObject && _object); }

    /// How many numbers it has: none for a value that only takes text, as a picture's name does.
    int count() const { return _count; }
    Numbers get() const;
    void set(const Numbers&) const;

    /// False when the text doesn't fit.
    bool set(std::string_view text) const;

    bool operator==(const Property&) const = default;

private:
    struct OfObject;
    static const OfObject ofObject[];
    bool find(std::string_view name);
    void read(float (&all)[4]) const;
    void write(const float (&all)[4]) const;

    Handle<Object> _object;
    Handle<Component> _component;
    const OfObject* _ofObject = nullptr;
    const Field* _field = nullptr;
    int _first = 0, _count = 0;
};

} // namespace engine
