#include "ui/widgets/ui_object_lock_chain.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/scroll_view.hpp"
#include <cmath>

COMPONENT(UIObject_LockChain)

void UIObject_LockChain::describe(Describe<UIObject_LockChain> d) {
    using T = UIObject_LockChain;
    d.field("_lockTransform", &T::_lockTransform)
        .field("_chainTransform", &T::_chainTransform)
        .field("_lockAnglePower", &T::_lockAnglePower)
        .field("_chainPositionPower", &T::_chainPositionPower);
}

void UIObject_LockChain::onStart() {
    if (auto list = object()->above<UIScrollView>()) _targetPanel = list->get<UIPanel>();
}

void UIObject_LockChain::onUpdate() {
    if (!_targetPanel) return;
    const float x = _targetPanel->object()->position().x;
    const float moved = x - std::exchange(_lastX, x).value_or(x);
    _lockTransform->setRotation({0, 0, -moved * _lockAnglePower});
    _chainTransform->setPosition({0, -std::abs(moved) * _chainPositionPower, 0});
}
