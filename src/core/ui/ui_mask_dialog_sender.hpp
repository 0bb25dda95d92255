#pragma once
#include <functional>
#include <string>

/// The arguments of a system dialog, which lies above everything: what it says and whom it tells.
struct UIMaskDialogSender {
    UIMaskDialogSender(std::string resourceID, std::string title, std::string message)
        : ResourceID(std::move(resourceID)), TitleText(std::move(title)), MessageText(std::move(message)) {}
    virtual ~UIMaskDialogSender() = default;

    std::string ResourceID, TitleText, MessageText;
};

/// "ＯＫ" or "キャンセル". Tells once, when the dialog has gone: true exactly when "ＯＫ" closed it.
struct UIMaskDialogYesNoSender : UIMaskDialogSender {
    UIMaskDialogYesNoSender(std::string title, std::string message, std::function<void(bool)> callback)
        : UIMaskDialogSender("RES_ID_UIMaskDialog_YesNoDialog", std::move(title), std::move(message)),
          Callback(std::move(callback)) {}
    std::string YesText = "ＯＫ", NoText = "キャンセル";
    std::function<void(bool)> Callback;
};

/// Tells once, when the dialog has gone.
struct UIMaskDialogOKSender : UIMaskDialogSender {
    UIMaskDialogOKSender(std::string title, std::string message, std::function<void()> callback = {})
        : UIMaskDialogSender("RES_ID_UIMaskDialog_OKDialog", std::move(title), std::move(message)),
          Callback(std::move(callback)) {}
    std::function<void()> Callback;
};
