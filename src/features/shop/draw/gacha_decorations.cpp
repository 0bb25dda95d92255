#include "features/shop/draw/gacha_decorations.hpp"
#include "engine/play/animator.hpp"
#include "engine/ui/panel.hpp"

COMPONENT(UIObjectGacha_GachaInfoBoard)
COMPONENT(UIObjectGacha_Mascot)

void UIObjectGacha_GachaInfoBoard::describe(Describe<UIObjectGacha_GachaInfoBoard> d) {
    d.field("_lockTransform", &UIObjectGacha_GachaInfoBoard::_lockTransform)
        .field("_lockAnglePower", &UIObjectGacha_GachaInfoBoard::_lockAnglePower)
        .field("_angleDecel", &UIObjectGacha_GachaInfoBoard::_angleDecel);
}

void UIObjectGacha_GachaInfoBoard::Entry() { get<Animator>()->restart("AN_UIPageObjectGacha_InfoBoard_Entry"); }
void UIObjectGacha_GachaInfoBoard::Exit() { get<Animator>()->restart("AN_UIPageObjectGacha_InfoBoard_FadeOut"); }

void UIObjectGacha_GachaInfoBoard::onUpdate() {
    constexpr float atRest = 0.01f; // below this it hangs still, and its panel is painted no more
    const float x = object()->above<UIPanel>()->object()->position().x;
    _currentAngle = (_currentAngle - (x - _lastX.value_or(x)) * _lockAnglePower) * _angleDecel;
    if (std::abs(_currentAngle) < atRest) _currentAngle = 0;
    _lastX = x;
    _lockTransform->setRotation({0, 0, _currentAngle});
}

void UIObjectGacha_Mascot::describe(Describe<UIObjectGacha_Mascot>) {}

void UIObjectGacha_Mascot::PlayScrollAnime() {
    if (auto* animator = get<Animator>(); animator->finished()) animator->restart("AN_UIPageObjectGacha_Mascot_Scroll");
}
