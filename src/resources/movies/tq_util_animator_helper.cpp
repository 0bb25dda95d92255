#include "resources/movies/tq_util_animator_helper.hpp"
#include "engine/play/animator.hpp"

COMPONENT(TQUtil_AnimatorHelper)

void TQUtil_AnimatorHelper::describe(Describe<TQUtil_AnimatorHelper> d) {
    d.operation("TriggerCallback", &TQUtil_AnimatorHelper::TriggerCallback);
}

void TQUtil_AnimatorHelper::setBool(const std::string& label, bool flag) {
    if (auto* animator = get<engine::Animator>()) animator->set(label, flag);
}

void TQUtil_AnimatorHelper::setTrigger(const std::string& label) {
    if (auto* animator = get<engine::Animator>()) animator->trigger(label);
}

void TQUtil_AnimatorHelper::TriggerCallback(int trigger) {
    if (_callback) _callback(TRIGGER(trigger));
}
