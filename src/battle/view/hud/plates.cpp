#include "battle/view/hud/plates.hpp"
#include "engine/play/animator.hpp"
#include "engine/ui/label.hpp"
#include "resources/movies/tq_util_animator_helper.hpp"

COMPONENT(MGObject_SkillText)
COMPONENT(MGObject_UIMessagePlate)

void MGObject_SkillText::describe(Describe<MGObject_SkillText> d) {
    d.field("_helper", &MGObject_SkillText::_helper)
        .field("_anim", &MGObject_SkillText::_anim)
        .field("_label", &MGObject_SkillText::_label);
}

void MGObject_SkillText::SetSkillText(std::string text, bool isEnemy) {
    _label->setText(std::move(text));
    _anim->set("isEnemy", isEnemy);
}

void MGObject_SkillText::onStart() {
    _helper->setTriggerCallback([this](auto trigger) {
        if (trigger == TQUtil_AnimatorHelper::TRIGGER::MOTION_END) object()->destroy();
    });
}

void MGObject_UIMessagePlate::describe(Describe<MGObject_UIMessagePlate> d) {
    d.field("label", &MGObject_UIMessagePlate::label).field("helper", &MGObject_UIMessagePlate::helper);
}

void MGObject_UIMessagePlate::SetMessage(std::string text) { label->setText(std::move(text)); }

TQUtil_AnimatorHelper& MGObject_UIMessagePlate::Heloer() const { return *helper; }
