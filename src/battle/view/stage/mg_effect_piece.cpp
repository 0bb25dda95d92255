/*
 * Times, turns and removes the parts of effects. A piece waits, then switches on its first child;
 * an object with an end mark goes when its animator's helper reports it; headEffect turns the part
 * called "heading".
 */
#include "battle/view/stage/mg_effect_piece.hpp"
#include "engine/angle.hpp"
#include "engine/play/animator.hpp"
#include "resources/movies/tq_util_animator_helper.hpp"
#include <cmath>

COMPONENT(MGEffectPiece)
COMPONENT(MGEndDeleteObject)

void MGEffectPiece::describe(Describe<MGEffectPiece> d) {
    d.field("after", &MGEffectPiece::_after).field("way", &MGEffectPiece::_way);
}

Routine MGEffectPiece::appear() {
    co_await seconds(_after);
    // The piece needs a first child. It is switched on before its motion is started.
    Object& body = *object()->children().at(0);
    body.setActive(true);
    if (!_way.empty()) Handle(body.get<engine::Animator>())->restart(_way);
}

void MGEndDeleteObject::onStart() {
    using TRIGGER = TQUtil_AnimatorHelper::TRIGGER;
    // Holds a handle and not a reference, so that a mark heard after the object has gone does
    // nothing.
    Handle(object()->below<TQUtil_AnimatorHelper>())->setTriggerCallback([effect = Handle(object())](TRIGGER trigger) {
        if (effect && trigger == TRIGGER::MOTION_END) effect->destroy();
    });
}

void headEffect(Object& effect, float degrees) {
    if (Object* heading = effect.find("heading")) heading->setRotation({0, 0, degrees});
}

// A way towards negative z is 0 degrees, one towards negative x is 90.
void headEffect(Object& effect, Vec3 way) { headEffect(effect, engine::degreesOf(std::atan2(-way.x, -way.z))); }
