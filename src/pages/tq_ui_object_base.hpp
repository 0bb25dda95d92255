#pragma once
#include "core/tq_custom_behaviour.hpp"

class TQUIContentManager;

/// Whatever is prepared, shown, covered, resumed and closed: a screen, a page, a dialog, a part of a page.
///
/// The order of the hooks is a contract that every page relies on. The life waits for the end of those with a star: for
/// ten seconds, or as long as a call, a load or an `UnderWay` of their own goes on. Then a page is destroyed as stuck.
///
///     state           runs, in order                        goes on with
///     INIT            UIInit*                               INIT_END; DESTROY when UIInit throws
///     INIT_END        UIInitEnd                             SHOW_TRG_WAIT
///     SHOW_TRG_WAIT                                         SHOW when asked to show
///     SHOW            OnShowStart, ShowUI*, OnShowEnd       IDLE
///     IDLE            OnStateIdle, and once it isn't busy   CLOSE or HIDE when asked; close wins
///                     OnStateIdle_OtherPageOpenCheck
///     HIDE            OnHideStart, HideUI*, OnHideEnd       IDLE_HIDE
///     IDLE_HIDE                                             CLOSE or RESUME when asked; close wins
///     RESUME          OnResumeStart, ResumeUI*, OnResumeEnd IDLE; forgets a hide asked for meanwhile
///     CLOSE           OnCloseStart, CloseUI*, OnCloseEnd    DESTROY
///     DESTROY                                               its owner destroys it
///
/// A hook after `UIInit` that throws is logged and counts as ended. The requests belong to whoever owns the object, its
/// manager or its page: an object that asks itself locks its manager. A page closes itself with `Close()`.
class TQUIObjectBase : public TQCustomBehaviour {
public:
    enum class STATE { NONE, INIT, INIT_END, SHOW_TRG_WAIT, SHOW, IDLE, HIDE, IDLE_HIDE, RESUME, CLOSE, DESTROY };

    /// The manager whose page this is, or is part of.
    Handle<TQUIContentManager> ContentRoot;

    void ShowRequest() { _showRequest = true; }
    void HideRequest() { _hideRequest = true, UpdateBusy(); }
    void ResumeRequest() { _resumeRequest = true; }
    void CloseRequest() { _closeRequest = true, UpdateBusy(); }

    const ReactiveProperty<STATE>& State() const { return _state; }
    /// Busy: not idle, or about to leave. A busy object takes no clicks.
    const ReactiveProperty<bool>& Busy() const { return _isBusy; }
    bool IsBusy() const { return _isBusy; }
    bool IsInitComplete() const { return _isInitComplete; }
    bool IsInitFailed() const { return _isInitFailed; }
    /// Its life has ended; its owner destroys it.
    bool IsDeleteWait() const { return _state == STATE::DESTROY; }

    /// Its owner's order to go.
    virtual void DeleteRequest() {}

protected:
    /// Prepares the object: loads, builds. What it throws makes the opening fail.
    virtual Routine UIInit() = 0;
    virtual void UIInitEnd() {}
    virtual void OnShowStart() {}
    virtual Routine ShowUI();
    virtual void OnShowEnd() {}
    virtual void OnStateIdle() {}
    /// The place to open what comes up by itself (a tip, the next step). Runs once for each time it becomes idle, so
    /// tick the step off before you open. The result is for overriding classes: did something open?
    virtual bool OnStateIdle_OtherPageOpenCheck() { return false; }
    virtual void OnHideStart() {}
    virtual Routine HideUI();
    virtual void OnHideEnd() {}
    virtual void OnResumeStart() {}
    virtual Routine ResumeUI();
    virtual void OnResumeEnd() {}
    virtual void OnCloseStart() {}
    virtual Routine CloseUI();
    virtual void OnCloseEnd() {}
    /// Each frame while it is enabled.
    virtual void UIUpdate() {}

    /// Override to add reasons, and call `UpdateBusy` when one comes or goes.
    virtual bool CheckBusyState();
    void UpdateBusy();
    /// May the idle check run?
    virtual bool staysOpen() const { return true; }

    /// Runs a hook: what it throws is logged under its name.
    void guarded(const char* name, engine::Function<void()> hook);

    void onStart() override;
    void onUpdate() override { UIUpdate(); }

private:
    template <class R> void runHook(const char* name, R (TQUIObjectBase::*hook)()) {
        guarded(name, [&] { (this->*hook)(); });
    }
    Routine lifeCycle();
    Task<bool> ends(const char* name, Routine (TQUIObjectBase::*hook)());
    void logThrown(const char* hook);

    ReactiveProperty<STATE> _state = STATE::NONE;
    ReactiveProperty<bool> _isBusy = true;
    bool _showRequest = false, _hideRequest = false, _resumeRequest = false, _closeRequest = false;
    bool _isInitComplete = false, _isInitFailed = false, _checkOwed = false;
};
