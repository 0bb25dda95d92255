// Nothing uses it yet.
#pragma once
#include "engine/ui/widget.hpp"

namespace engine {

/// A band of light that runs over the texture of the same object. Clips and tweens move it.
class UIFlash : public UIWidget {
public:
    static void describe(Describe<UIFlash>);

    /// `offset`: where it stands, from -1, just before the texture, to 1, just behind it. `turn`: its slant, in whole
    /// turns. `strength`: 0 is no light. `width`: a share of the texture.
    void setBand(float offset, float turn, float strength, float width);

    void draw(Painter&) override;

private:
    float _offset = 1, _turn = 0, _strength = 0, _width = 0.25f;
};

} // namespace engine
