#pragma once
#include "engine/ui/panel.hpp"

namespace engine {

/// A panel seen by a camera that looks down at an angle: the battle field.
class UIStage : public UIPanel {
public:
    static void describe(Describe<UIStage> d);
    Vec3 eye;
    float pitch = 0, view = 40; ///< degrees, the view from top to foot

protected:
    bool flat() const override { return false; }
    Matrix matrix(float& scale) override;
    float pixelsAt(const Affine&) const override;
    float distance(const Affine&) const override;
};

} // namespace engine
