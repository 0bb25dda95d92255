#include "battle/view/stage/mg_action_animation_helper.hpp"
#include "engine/play/animator.hpp"

COMPONENT(MGAction_AnimationHelper)

void MGAction_AnimationHelper::describe(Describe<MGAction_AnimationHelper> d) {
    d.operation("TriggerCallback", &MGAction_AnimationHelper::TriggerCallback);
}

void MGAction_AnimationHelper::setBool(const std::string& name, bool value) {
    if (auto* animator = get<engine::Animator>()) animator->set(name, value);
}

void MGAction_AnimationHelper::setTrigger(const std::string& name) {
    if (auto* animator = get<engine::Animator>()) animator->trigger(name);
}

void MGAction_AnimationHelper::TriggerCallback(int trigger) {
    if (_callback) _callback(TRIGGER(trigger));
}
