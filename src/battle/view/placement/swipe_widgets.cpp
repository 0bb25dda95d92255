/*
 * Lets an icon be dragged by moving a copy of it while the icon itself stays. A press shows the
 * copy, a drag moves it to the pointer, and letting go hides it; presses and drags are passed on
 * to observers. The describe methods name the fields by which the parts are wired together.
 */
#include "battle/view/placement/swipe_widgets.hpp"
#include "engine/ui/pointer.hpp"
#include "engine/ui/sprite.hpp"

COMPONENT(UICommonObjSwipeUnit)
COMPONENT(UIObjElectionSwipeUnit)
COMPONENT(UIObjElectionFloor)
COMPONENT(UIObjElectionUnitFrame)

void UICommonObjSwipeUnit::describe(Describe<UICommonObjSwipeUnit> d) {
    d.field("_isCanSwipe", &UICommonObjSwipeUnit::_isCanSwipe)
        .field("_heroIcon", &UICommonObjSwipeUnit::_heroIcon)
        .field("_mainViewSprite", &UICommonObjSwipeUnit::_mainViewSprite)
        .field("_swipeViewSprite", &UICommonObjSwipeUnit::_swipeViewSprite);
}

void UICommonObjSwipeUnit::SpriteName(const std::string& name) {
    _mainViewSprite->setEnabled(true);
    // Icon and copy get the same picture, so they can't differ: the name 12 gives i12_icon.
    for (auto& sprite : {_mainViewSprite, _swipeViewSprite}) sprite->setSprite("i" + name + "_icon");
}

void UICommonObjSwipeUnit::onPress(bool down) {
    if (!_isCanSwipe) return;
    _pressed.next(down);
    _swipeViewSprite->object()->setActive(down);
    // Runs on press and on release, so the copy starts each drag on top of the icon.
    _swipeViewSprite->object()->setWorldPosition(object()->worldPosition());
}

void UICommonObjSwipeUnit::onDrag(Vec2 step) {
    if (!_isCanSwipe) return;
    const Vec2 finger = engine::Pointer::of(*this).position();
    // Placed at the pointer itself and not moved by the step, so no error adds up over a long
    // drag.
    _swipeViewSprite->object()->setWorldPosition({finger.x, finger.y, 0});
    _dragged.next(step);
}

void UIObjElectionSwipeUnit::describe(Describe<UIObjElectionSwipeUnit> d) {
    d.base<UICommonObjSwipeUnit>().field("frame", &UIObjElectionSwipeUnit::frame);
}

void UIObjElectionFloor::describe(Describe<UIObjElectionFloor> d) {
    // The field belongs to the base template, so its member pointer has the base's type. The cast
    // makes it one of this class.
    d.field("_isCanDrop", static_cast<bool UIObjElectionFloor::*>(&UIObjElectionFloor::_isCanDrop))
        .field("floorId", &UIObjElectionFloor::floorId)
        .field("mountSwipeUnit", &UIObjElectionFloor::mountSwipeUnit);
}

void UIObjElectionUnitFrame::describe(Describe<UIObjElectionUnitFrame> d) {
    d.field("_isCanDrop", static_cast<bool UIObjElectionUnitFrame::*>(&UIObjElectionUnitFrame::_isCanDrop))
        .field("unitId", &UIObjElectionUnitFrame::unitId)
        .field("swipeObj", &UIObjElectionUnitFrame::swipeObj);
}
