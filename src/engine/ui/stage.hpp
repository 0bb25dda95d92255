#pragma once
#include "engine/ui/panel.hpp"

namespace engine {

/// A panel seen by a camera that looks down at an angle: pictures that stand and lie in space. What is farther away is
/// drawn first. The view is the page's, whatever screen is round it.
class UIStage : public UIPanel {
public:
    static void describe(Describe<UIStage>);

    /// Where the camera stands, how many degrees it looks down, and how many it sees from the page's top to its foot.
    Vec3 eye() const { return _eye; }
    void setEye(Vec3 eye) { set(_eye, eye); }
    float pitch() const { return _pitch; }
    void setPitch(float degrees) { set(_pitch, degrees); }
    float fieldOfView() const { return _fieldOfView; }
    void setFieldOfView(float degrees) { set(_fieldOfView, degrees); }

    /// Where on the page a point of the tree's space is seen.
    Vec2 toPage(Vec3 world) const;

    /// What a camera sees at a point of the page: a line into the tree's space.
    struct Ray {
        Vec3 from, along;
    };
    Ray ray(Vec2 page) const;
    /// Where a ray meets the plane of an object, in the object's own units; `hits` is false when it passes by.
    struct Hit {
        bool hits = false;
        Vec2 at;
        float distance = 0;
    };
    static Hit meet(const Ray&, const Object& plane);

protected:
    bool flat() const override { return false; }
    Matrix view(const Screen&, float) const override;
    float pixels(const Screen& screen) const override;
    float pixelsAt(const Affine&, const Screen&) const override;
    float distance(const Affine&) const override;

private:
    Vec3 seen(Vec3 world) const;
    Vec3 _eye;
    float _pitch = 0, _fieldOfView = 40;
};

} // namespace engine
