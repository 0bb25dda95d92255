// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include <array>

class ImageChanger;
class SpriteFigure;

/// A sample for whoever draws characters: the figure below its object stands in the last pose of a motion, and takes
/// the other of two looks at each touch.
class SpriteAnimAvatarChanger : public Component {
public:
    int FrameNow = -1;

    void onUpdate() override;

private:
    enum class Step { FindRoot, FirstLook, Changing, FirstMotion, Playing };
    void changeAvatar();
    void changeMotion();

    Step seq = Step::FindRoot;
    Handle<SpriteFigure> ssRoot;
    Handle<ImageChanger> imgChanger;
    std::array<int, 3> motNum{};
    int currentMotNum = -1, currentAvatarNum = 0;
    bool animationChange = true;
};
