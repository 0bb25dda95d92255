#pragma once
#include "engine/ui/camera.hpp"
#include "engine/ui/panel.hpp"

namespace engine {

/// A panel whose widgets stand and lie in space, seen by a camera. Of the same depth, what is farther away lies below,
/// for the eye and for the finger.
class UIStage : public UIPanel {
public:
    static void describe(Describe<UIStage>);

    UICamera* camera() const { return _camera.get(); }
    void setCamera(UICamera* camera) { set(_camera, Handle<UICamera>(camera)); }

    Ray::Hit meet(const Affine& place, Vec2 page) const override;

protected:
    bool flat() const override { return false; }
    Matrix view(const Screen&, float) const override;
    float pixels(const Screen&) const override;
    float pixelsAt(Vec3, const Screen&) const override;
    float distance(Vec3) const override;

private:
    Handle<UICamera> _camera;
};

} // namespace engine
