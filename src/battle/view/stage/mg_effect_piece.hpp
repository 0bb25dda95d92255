#pragma once
#include "core/tq_custom_behaviour.hpp"

/// One of the things that an effect is made of: its child appears after a while, and moves in one of the ways that the
/// child's animator knows.
class MGEffectPiece : public Component {
public:
    static void describe(Describe<MGEffectPiece>);
    void onCreate() override { run(appear()); }

private:
    Routine appear();

    float _after = 0;
    std::string _way; ///< empty: it moves by itself, as particles do
};

/// Removes its object when the motion of the animator there, or below, tells its end.
class MGEndDeleteObject : public TQCustomBehaviour {
public:
    void onStart() override;
};

/// Turns the part of an effect that is named "heading", if it has one: by degrees, anticlockwise as the player sees it.
void headEffect(Object& effect, float degrees);
/// The same, so that what points up in it points along a way on the floor.
void headEffect(Object& effect, Vec3 way);
