/*
 * Copies the hand handNum times at the start, gives each copy the target, and destroys its object
 * when delTimer has run down.
 */
#include "resources/effects/ef1014.hpp"
#include "resources/effects/ef1014_hand.hpp"

COMPONENT(EF1014)

void EF1014::describe(Describe<EF1014> d) {
    d.field("handEffectObj", &EF1014::handEffectObj).field("targetPos", &EF1014::targetPos);
    d.field("handNum", &EF1014::handNum).field("delTimer", &EF1014::delTimer);
}

void EF1014::onStart() {
    for (int i = 0; i < handNum; ++i) {
        Object* hand = handEffectObj->copy(*object());
        hand->setPosition({});
        // The hand works out its first direction from this in onStart, so it is set before the
        // copy becomes active.
        Handle(hand->get<EF1014_Hand>())->targetPosition = targetPos;
        hand->setActive(true);
    }
}

void EF1014::onUpdate() {
    delTimer -= float(frames().delta);
    if (delTimer <= 0) object()->destroy();
}
