// Nothing uses it yet.
#pragma once
#include "core/game.hpp"

/// Lets an effect's motion play sounds: `0.2 PlaySound RES_ID_SE_EF6001`.
class AnimationSoundController : public Component {
public:
    static void describe(Describe<AnimationSoundController>);
    void PlaySound(const std::string& soundResID);
};
