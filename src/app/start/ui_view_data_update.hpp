#pragma once
#include "core/game.hpp"

class TQSystemManager;
namespace engine {
class UILabel;
}

/// What the player sees while the data are brought up to date. After a failure all begins again, 5 seconds later.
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
    Routine update(Handle<TQSystemManager> system);
    void begin(State state);
    void show();

    Handle<engine::UILabel> _stateLabel;
    State _state = State::Init;
    bool _isRetry = false;
    Subject<> onClickSubject;
};
