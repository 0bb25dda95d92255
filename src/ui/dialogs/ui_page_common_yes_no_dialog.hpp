#pragma once
#include "core/widgets.hpp"
#include "pages/question.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// A question. What answers it hears so at the click, while the dialog closes: to open a page it waits for `whenFree`.
/// In a routine, `question` asks in one line.
class UIPageCommon_YesNoDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGECOMMON_YESNODIALOG";
    using Sender = YesNoSender;

    static void describe(Describe<UIPageCommon_YesNoDialog>);

    /// Opens one above the current page and the navigation. False when that can't be now: nobody will be told. Empty
    /// texts leave the buttons as they are.
    static bool openDialog(TQUIContentManager&, std::string title, std::string message, std::string processingID,
                           std::function<void(bool)> callback, std::string yesText = {}, std::string noText = {},
                           std::function<void()> deleteCallBack = {});

protected:
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;

    Ref<Sender> sender;
    Handle<UILabel> _messageLabel;

private:
    Handle<UILabel> _titleLabel, _yesLabel, _noLabel;
};

/// The same with a smaller text below the message.
class UIPageCommon_YesNoDialogAddSub : public UIPageCommon_YesNoDialog {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGECOMMON_YESNODIALOGADDSUB";
    struct Sender : YesNoSender {
        std::string _subMessage;
        bool _comesByItself = false;
    };

    static void describe(Describe<UIPageCommon_YesNoDialogAddSub>);

    static bool openDialog(TQUIContentManager&, std::string title, std::string message, std::string subMessage,
                           std::string processingID, std::function<void(bool)> callback, std::string yesText = {},
                           std::string noText = {}, std::function<void()> deleteCallBack = {});
    /// The same in a routine, over this page as soon as it is free, for what he hasn't asked for. True: yes. It goes on
    /// when the dialog has gone.
    static Task<bool> ask(Handle<TQUIContentBase> page, std::string title, std::string message, std::string subMessage,
                          std::string yesText = {}, std::string noText = {});

protected:
    bool comesByItself() const override { return NeedSenderObject<Sender>()->_comesByItself; }
    Routine UIInit() override;

private:
    Handle<UILabel> _subLabel;
};

/// Two ways to go on, and one to stay.
class UIPageCommon_3OptionsDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGECOMMON_3OPTIONSDIALOG";
    /// Yes is the right one.
    struct Sender : YesNoSender {
        std::string _rightText, _leftText, _cancelText;
    };

    static void describe(Describe<UIPageCommon_3OptionsDialog>);

    /// `callback` gets true for the right button and false for the left one; cancelling tells it nothing.
    static bool openDialog(TQUIContentManager&, std::string title, std::string message, std::string processingID,
                           std::function<void(bool)> callback, std::string rightText = {}, std::string leftText = {},
                           std::string cancelText = {}, std::function<void()> deleteCallBack = {});

protected:
    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    Handle<UILabel> _titleLabel, _messageLabel, _rightLabel, _leftLabel, _cancelLabel;
};
