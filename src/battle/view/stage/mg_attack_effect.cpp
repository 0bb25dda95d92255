/*
 * Flies an effect from an attacker's panel to its target's and then takes it away. EffectSetup
 * places and turns it, starts the flight as a routine and returns its length without waiting. The
 * routine moves it frame by frame and ends in the clean-up.
 */
#include "battle/view/stage/mg_attack_effect.hpp"
#include "battle/view/stage/mg_effect_piece.hpp"
#include "engine/ui/particles.hpp"
#include <cmath>

COMPONENT(MGAttackEffect)

void MGAttackEffect::describe(Describe<MGAttackEffect> d) { d.field("range", &MGAttackEffect::_range); }

float MGAttackEffect::EffectSetup(FieldPlace attacker, FieldPlace target, bool hasFallen) {
    const int a = attacker.index, t = target.index;
    // Columns that face each other add up to 2, and rows count away from the middle: 1 against 1
    // is 1 panel or 0.0375 s, 0 against 8 is 3 panels or 0.1125 s.
    const float panels = std::hypot(float(a % 3 + t % 3 - 2), float(a / 3 + t / 3 + 1));
    const float time = panels * 0.0375f * (hasFallen ? 4 : 1);
    const Vec3 from = attacker.position(), to = target.position() + Vec3{0, 0, attacker.isEnemy ? _range : -_range};
    object()->setPosition(from);
    headEffect(*object(), to - from);
    run(fly(from, to, time, hasFallen ? engine::Ease::OutQuad : engine::Ease::InQuad));
    return time;
}

/// It is seen at its start for a frame: from there its trail is drawn, however short the flight.
Routine MGAttackEffect::fly(Vec3 from, Vec3 to, float seconds, engine::Ease ease) {
    for (float flown = 0; flown < seconds;) {
        co_await nextFrame();
        // Held to the full time, so that the last step ends exactly on the goal.
        flown = std::min(flown + float(frames().delta), seconds);
        object()->setPosition(from + (to - from) * engine::ease(ease, flown / seconds));
    }
    co_await nextFrame();
    onFinishPosition();
}

void MGAttackEffect::onFinishPosition() {
    for (auto* particles : object()->all<engine::UIParticles>()) particles->stop();
    if (Object* heading = object()->find("heading")) heading->setActive(false);
    object()->destroyAfter(0.3);
}
