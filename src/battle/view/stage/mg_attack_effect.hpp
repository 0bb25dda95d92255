#pragma once
#include "battle/view/stage/field_place.hpp"
#include "core/game.hpp"
#include "engine/play/ease.hpp"

/// What flies from an attacker to its target. It goes by itself, a moment after it has arrived.
class MGAttackEffect : public Component {
public:
    static void describe(Describe<MGAttackEffect>);

    /// Sets it off, and tells how many seconds it flies: the farther the longer, and four times that for an attacker
    /// who has fallen.
    float EffectSetup(FieldPlace attacker, FieldPlace target, bool hasFallen);

private:
    Routine fly(Vec3 from, Vec3 to, float seconds, engine::Ease);
    void onFinishPosition();

    float _range = 0; ///< how far beyond its target's middle it ends
};
