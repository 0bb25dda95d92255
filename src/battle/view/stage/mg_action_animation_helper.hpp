#pragma once
#include "battle/model/battle_view.hpp"
#include "core/game.hpp"
#include <functional>

/// Stands beside a card's `Animator`, and hears the marks that its motions pass: `0.22 TriggerCallback 0`.
class MGAction_AnimationHelper : public Component {
public:
    using TRIGGER = ANIMATION_TRIGGER;
    using MotionCallback = std::function<void(TRIGGER)>;
    static void describe(Describe<MGAction_AnimationHelper>);

    void setBool(const std::string& name, bool value);
    void setTrigger(const std::string& name);
    /// The one that hears them, in place of the last.
    void setTriggerCallback(MotionCallback callback) { _callback = std::move(callback); }
    void TriggerCallback(int trigger);

private:
    MotionCallback _callback;
};
