#pragma once
#include "core/game.hpp"
#include <functional>

/// Stands beside an `Animator` and hears what its motion tells by `TriggerCallback`.
class TQUtil_AnimatorHelper : public Component {
public:
    enum class TRIGGER { NONE, MOTION_END, ERACE };
    static void describe(Describe<TQUtil_AnimatorHelper> d);

    void setBool(const std::string& label, bool flag);
    void setTrigger(const std::string& label);
    /// The one that hears it, in place of the last.
    void setTriggerCallback(std::function<void(TRIGGER)> callback) { _callback = std::move(callback); }
    void TriggerCallback(int trigger);

private:
    std::function<void(TRIGGER)> _callback;
};
