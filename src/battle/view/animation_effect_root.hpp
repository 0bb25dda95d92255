// Nothing uses it yet.
#pragma once
#include "core/game.hpp"

/// The root of an effect that is a motion: it goes when that has ended, and the motion may call up other effects,
/// `0.2 generateEffect EF1003`.
class AnimationEffectRoot : public Component {
public:
    static void describe(Describe<AnimationEffectRoot>);

    /// By its id without "RES_ID_". Outside a battle nothing comes.
    void generateEffect(const std::string& effectName);

    void onUpdate() override;

private:
    Handle<Object> generatePosObj; ///< where those appear
};
