#pragma once
#include "pages/tq_ui_content_base.hpp"

/// What a yes/no dialog shows and whom it tells: `Answer` at the click; the delete callback when it has gone, however.
struct YesNoSender : TQUIContentBase::SenderBase {
    std::string _title, _message, _yesText, _noText; ///< no text: the template's own
    std::string _processingID;                       ///< the opener's own mark: no dialog reads it
    std::function<void(bool)> _callback;
    std::function<void()> _deleteCallBack;

    void Answer(bool yes) {
        _answered = true, _yes = yes;
        if (_callback) _callback(yes);
    }
    bool IsAnswered() const { return _answered; }
    bool IsYes() const { return _yes; }

protected:
    void OnEnd(END) override {
        if (_deleteCallBack) _deleteCallBack();
    }

private:
    bool _answered = false, _yes = false;
};

/// Asks the player over this page, as soon as it is free. True: yes. It goes on at the click: what opens the next page
/// waits for `whenFree` first. Without a title it reads 確認, without texts the buttons keep their own.
///
///     if (!co_await question(this, WORD_LIST::GYM_UI_LEAVE)) co_return;
Task<bool> question(Handle<TQUIContentBase> page, std::string message, std::string title = {}, std::string yesText = {},
                    std::string noText = {});
