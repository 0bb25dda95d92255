#include "battle/view/animation_effect_root.hpp"
#include "battle/view/mg_effect_manager.hpp"
#include "engine/play/animator.hpp"
#include "engine/world.hpp"

COMPONENT(AnimationEffectRoot)

void AnimationEffectRoot::describe(Describe<AnimationEffectRoot> d) {
    d.field("generatePosObj", &AnimationEffectRoot::generatePosObj)
        .operation("generateEffect", &AnimationEffectRoot::generateEffect);
}

void AnimationEffectRoot::generateEffect(const std::string& effectName) {
    if (auto effects = object()->world()->find<MGEffectManager>())
        effects->PlayEffect({}, "RES_ID_" + effectName, generatePosObj.get());
}

void AnimationEffectRoot::onUpdate() {
    if (auto animator = get<engine::Animator>(); animator && animator->finished()) object()->destroy();
}
