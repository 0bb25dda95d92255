#pragma once
#include "core/game.hpp"

class TQSystemManager;
namespace engine {
class UILabel;
}

/// What the player sees while the data are brought up to date. No step is given up: each tries again until it succeeds.
class UIView_DataUpdate : public Component {
public:
    enum class State { Init, LoadVersionInfo, DBUpdate, GetManifest, Finish };
    static void describe(Describe<UIView_DataUpdate> d);

    /// Version list, databases, packages' manifests, in this order. It ends when all is here.
    Routine StartDataUpdate(Handle<TQSystemManager> system);

    /// Told at each press and each release.
    Observable<engine::Unit> OnClickObservable() const { return onClickSubject; }

protected:
    void onCreate() override;

private:
    /// Runs one step, anew 5 seconds after each failure.
    template <class Step> Routine untilDone(State state, Step step);
    void show();

    Handle<engine::UILabel> _stateLabel;
    State _state = State::Init;
    bool _isRetry = false;
    Subject<> onClickSubject;
};
