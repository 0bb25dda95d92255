// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include "core/widgets.hpp"

/// Moves the band of light of the `UIFlash` beside a texture, by four values that a motion writes.
class Effect_EmblemFlashAnimation : public Component {
public:
    static void describe(Describe<Effect_EmblemFlashAnimation>);
    void onUpdate() override;

private:
    Handle<UITexture> _texture;
    float _offset = 1;    ///< where it stands, -1 to 1
    float _rotation = 0;  ///< its slant, 0 to 1 of a whole turn
    float _distRate = 0;  ///< its width, 0 to 2 of the texture's
    float _colorRate = 0; ///< its strength, 0 to 10
};
