/*
 * Runs the life of a screen object as one coroutine that sets a state, calls the hooks of that
 * state and waits where an outside order is needed. Requests only set flags, which the coroutine
 * reads at its waits. State changes also recompute the busy flag, and that decides when the idle
 * check may run.
 */
#include "pages/tq_ui_object_base.hpp"
#include "engine/log.hpp"
#include "net/causes.hpp"
#include "pages/calls/unusable_answer.hpp"

Routine TQUIObjectBase::ShowUI() { co_await nextFrame(); }
Routine TQUIObjectBase::HideUI() { co_await nextFrame(); }
Routine TQUIObjectBase::ResumeUI() { co_await nextFrame(); }
Routine TQUIObjectBase::CloseUI() { co_await nextFrame(); }

void TQUIObjectBase::onStart() {
    _state.subscribe(this, [this](STATE now) {
        // Nothing is owed until OnStateIdle has run, so the first UpdateBusy can't start the idle
        // check ahead of it.
        _checkOwed = false;
        UpdateBusy();
        if (now != STATE::IDLE) return;
        runHook("OnStateIdle", &TQUIObjectBase::OnStateIdle);
        _checkOwed = true;
        UpdateBusy();
    });
    run(lifeCycle());
}

Routine TQUIObjectBase::lifeCycle() {
    _state = STATE::INIT;
    if (!co_await ends("UIInit", &TQUIObjectBase::UIInit)) {
        // Set before the state, so whoever reacts to DESTROY can already tell a failed start from
        // a normal end.
        _isInitFailed = true;
        _state = STATE::DESTROY;
        co_return;
    }
    _state = STATE::INIT_END;
    runHook("UIInitEnd", &TQUIObjectBase::UIInitEnd);
    _isInitComplete = true;
    _state = STATE::SHOW_TRG_WAIT;
    co_await until([this] { return _showRequest; });
    _state = STATE::SHOW;
    runHook("OnShowStart", &TQUIObjectBase::OnShowStart);
    co_await ends("ShowUI", &TQUIObjectBase::ShowUI);
    runHook("OnShowEnd", &TQUIObjectBase::OnShowEnd);
    while (true) {
        _state = STATE::IDLE;
        co_await until([this] { return _closeRequest || _hideRequest; });
        if (_closeRequest) break;
        _state = STATE::HIDE;
        runHook("OnHideStart", &TQUIObjectBase::OnHideStart);
        co_await ends("HideUI", &TQUIObjectBase::HideUI);
        runHook("OnHideEnd", &TQUIObjectBase::OnHideEnd);
        _state = STATE::IDLE_HIDE;
        co_await until([this] { return _closeRequest || _resumeRequest; });
        if (_closeRequest) break;
        _state = STATE::RESUME;
        runHook("OnResumeStart", &TQUIObjectBase::OnResumeStart);
        co_await ends("ResumeUI", &TQUIObjectBase::ResumeUI);
        runHook("OnResumeEnd", &TQUIObjectBase::OnResumeEnd);
        // Both go before IDLE is set again: a hide flag left over would keep the object busy and
        // hide it once more, a resume flag would cut the next hide short.
        _resumeRequest = _hideRequest = false;
    }
    _state = STATE::CLOSE;
    runHook("OnCloseStart", &TQUIObjectBase::OnCloseStart);
    co_await ends("CloseUI", &TQUIObjectBase::CloseUI);
    runHook("OnCloseEnd", &TQUIObjectBase::OnCloseEnd);
    _state = STATE::DESTROY;
}

// A pending hide or close counts at once, though the state stays IDLE until the coroutine sees it.
bool TQUIObjectBase::CheckBusyState() { return _state != STATE::IDLE || _hideRequest || _closeRequest; }

void TQUIObjectBase::UpdateBusy() {
    guarded("CheckBusyState", [this] { _isBusy = CheckBusyState(); });
    if (_isBusy || !_checkOwed || !staysOpen()) return;
    // Cleared first, because the hook may open a page and so come back here through HideRequest.
    _checkOwed = false;
    runHook("OnStateIdle_OtherPageOpenCheck", &TQUIObjectBase::OnStateIdle_OtherPageOpenCheck);
}

void TQUIObjectBase::guarded(const char* name, engine::Function<void()> hook) {
    if (ended()) return;
    try {
        hook();
    } catch (...) {
        logThrown(name);
    }
}

/// Runs a hook that takes frames. False: it threw.
Task<bool> TQUIObjectBase::ends(const char* hook, Routine (TQUIObjectBase::*start)()) {
    try {
        co_await (this->*start)();
        co_return true;
    } catch (...) {
        logThrown(hook);
    }
    co_return false;
}

/// Says where the exception being handled came from.
void TQUIObjectBase::logThrown(const char* hook) {
    unusable_answer::tellOf(std::current_exception());
    engine::logError(name() + "." + hook + ": " + withCauses(std::current_exception()));
}
