// Nothing uses it yet.
#pragma once
#include "core/game.hpp"

/// Shows the cells of its object's texture one after another, as they are read: the top row first. All such sheets go
/// by the game's time, and so in step.
class EFsc_AnimationSpriteSheet : public Component {
public:
    static void describe(Describe<EFsc_AnimationSpriteSheet>);
    void onUpdate() override;

private:
    int uvX = 4, uvY = 2; ///< columns and rows
    float fps = 24;
};
