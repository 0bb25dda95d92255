#pragma once
#include "resources/tweens/sequence.hpp"

/// Plays the named sequences of its template: values that move, and calls.
///
///     + Tweener
///       - sequences name=Open
///         - nodes target=@menu property=scale from=0.9 to=1 duration=0.2 ease=outBack
///         - nodes target=@menu property=alpha to=1 duration=0.1
///         - events time=0.2 method=PlaySound arguments=4
///
/// Several may have one name: they play together. A name that the template hasn't does nothing, and waiting for it ends
/// at once.
class Tweener : public Component {
public:
    static void describe(Describe<Tweener>);

    void Play(const std::string& name);
    /// In place of all that plays now.
    void PlayAlone(const std::string& name) {
        Stop();
        Play(name);
    }
    /// Stays where it is.
    void Stop(const std::string& name);
    void Stop();
    /// Goes to the end at once.
    void Skip(const std::string& name);
    bool IsPlaying(const std::string& name) const;

    /// Waits for the end of what plays, or begins it and waits.
    Routine PlayEndWait(std::string name);
    Routine PlayAndEndWait(std::string name);

private:
    void onWritten() override;
    void onStart() override;
    void onUpdate() override;

    std::vector<Sequence> sequences;
    bool _aimed = false;
};
