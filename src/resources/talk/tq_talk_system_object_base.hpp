#pragma once
#include "core/tq_custom_behaviour.hpp"

/// A part of a talk page that takes its time to show a change, and can be hurried: the text box, the background, a
/// character. A subclass says `PLAYING` when it begins and `WAIT` when it is done; the page says `WAIT` at a tap.
class TQTalkSystemObjectBase : public TQCustomBehaviour {
public:
    enum class STATE { NONE, PLAYING, WAIT };

    STATE CurrentState() const { return _stateProperty; }
    void SetCurrentState(STATE state) { _stateProperty = state; }
    void SetWait() { SetCurrentState(STATE::WAIT); }
    Observable<STATE> OnChangeStateObservable() const { return _stateProperty; }

protected:
    /// The owner of what shows the current change: that ends with `WAIT`, and when the next change comes.
    Scope* CompositeDisposable() { return &_change; }
    void ReGenerateCompositeDisposable() { _change.end(); }

    /// `WAIT` has come: look as at the change's end, at once.
    virtual void ExecuteDispose() = 0;
    /// The place to listen for changes. Call the base's first.
    virtual void DelivedSetupOnStart() = 0;

private:
    void onStart() final;

    ReactiveProperty<STATE> _stateProperty = STATE::NONE;
    Scope _change{this};
};
