#pragma once
#include "engine/describe.hpp"
#include "engine/draw/matrix.hpp"
#include "engine/draw/ray.hpp"

namespace engine {

/// Stands in space and looks along its object's -z: what a `UIStage` shows is seen from here. What it sees fills the
/// page, whatever screen is round it.
class UICamera : public Component {
public:
    static void describe(Describe<UICamera>);

    /// From the page's top to its foot, in degrees.
    float fieldOfView() const { return _fieldOfView; }

    /// Where on the page a place in the tree's space is seen.
    Vec2 toPage(Vec3 place) const;
    /// What lies below a point of the page.
    Ray ray(Vec2 page) const;
    /// How far before the camera a place lies: below 0 it is behind.
    float distance(Vec3 place) const;
    /// How large a unit is on the page there.
    float sizeAt(Vec3 place) const { return lens() / distance(place); }
    /// Turns an object so that it faces the camera, upright.
    void face(Object&) const;

    /// From the tree's space to the page: x and y times w, and w.
    Matrix matrix() const;

    void onWritten() override;

private:
    float lens() const;
    float _fieldOfView = 40;
};

} // namespace engine
