#pragma once
#include "core/game.hpp"

/// No button is silent: a tap that neither its page nor its handler has answered with a sound gets a plain one, a frame
/// later. So a page names only the sounds that are special.
class AppClickSounds : public Component {
public:
    /// For a handler: silence is its answer to this tap.
    static void KeepSilent();

private:
    void onCreate() override;
    Routine answer(Handle<Object> clicked);
};
