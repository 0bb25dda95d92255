#pragma once
#include "core/game.hpp"

/// Plays the named motions of its template. A name that the template hasn't does nothing, and waiting for it ends at
/// once.
///
/// Templates can't hold sequences yet, so no name is known.
class Tweener : public Component {
public:
    static void describe(Describe<Tweener>) {}

    void Play(const std::string& name);
    void Stop(const std::string& name);
    void Stop() {}
    /// Goes to the end at once.
    void Skip(const std::string& name);
    bool IsPlaying(const std::string& name) const;

    /// Waits for the end of what plays, or begins it and waits.
    Routine PlayEndWait(std::string name);
    Routine PlayAndEndWait(std::string name);
};
