#pragma once
#include "core/game.hpp"

/// A page on which the player does something by himself while the tutorial's talk waits above it. Inherit it beside the
/// page's base: the talk's command "election_wait" finds it.
class TutorialInput {
public:
    /// Takes touches, though it is covered, until he has done it.
    virtual Routine TutorialInputSequence() = 0;

protected:
    ~TutorialInput() = default;
};
