#pragma once
#include "core/word_list.hpp"
#include "pages/tq_ui_content_base.hpp"

/// The arguments of a system dialog, which lies above everything: what it says and whom it tells.
struct UIMaskDialogSender : TQUIContentBase::SenderBase {
    UIMaskDialogSender(std::string resourceID, std::string title, std::string message)
        : ResourceID(std::move(resourceID)), TitleText(std::move(title)), MessageText(std::move(message)) {}

    std::string ResourceID, TitleText, MessageText;
    /// Set by the dialog: "ＯＫ" closed it.
    bool Result = false;
    /// Whoever asked needs no answer any more: it isn't shown if it wasn't yet.
    bool Withdrawn = false;
};

/// "ＯＫ" or "キャンセル". Tells once, when the dialog has gone: true exactly when "ＯＫ" closed it.
struct UIMaskDialogYesNoSender : UIMaskDialogSender {
    UIMaskDialogYesNoSender(std::string title, std::string message, std::function<void(bool)> callback = {})
        : UIMaskDialogSender("RES_ID_UIMaskDialog_YesNoDialog", std::move(title), std::move(message)),
          Callback(std::move(callback)) {}
    std::string YesButtonText = WORD_LIST::ANSWER_OK_UPPER, NoButtonText = WORD_LIST::ANSWER_CANCEL;
    std::function<void(bool)> Callback;
    std::function<void()> DeleteCallback; ///< after `Callback`

protected:
    void OnEnd(END) override {
        if (Callback) Callback(Result);
        if (DeleteCallback) DeleteCallback();
    }
};

/// Tells once, when the dialog has gone.
struct UIMaskDialogOKSender : UIMaskDialogSender {
    UIMaskDialogOKSender(std::string title, std::string message, std::function<void()> callback = {})
        : UIMaskDialogSender("RES_ID_UIMaskDialog_OKDialog", std::move(title), std::move(message)),
          Callback(std::move(callback)) {}
    std::function<void()> Callback;

protected:
    void OnEnd(END) override {
        if (Callback) Callback();
    }
};
