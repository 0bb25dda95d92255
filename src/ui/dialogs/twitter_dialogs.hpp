#pragma once
#include "core/widgets.hpp"
#include "services/twitter.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Sends the player to Twitter for a PIN, takes it, and hands the token that it earns to the game server.
class UIPageCommon_TwitterPinDialog : public UIAnimatorPageAppBase {
public:
    using Action = std::function<void()>;
    struct Sender : SenderBase {
        Action OnCompleate; ///< the server has answered, well or not
        Action OnCancel;    ///< it was never asked
    };
    static void describe(Describe<UIPageCommon_TwitterPinDialog>);

protected:
    /// What the player is told when this dialog has gone, and what the opener hears before and after that.
    struct Outcome {
        std::string title, message;
        Action before = {}, after = {};
    };
    /// Tells the server. None during maintenance.
    virtual Task<std::optional<Outcome>> handIn(TwitterConnector::Twitter::AccessToken) = 0;

    /// Where the settings name no service, the player reads that as `unavailable` says.
    static bool open(TQUIContentManager&, const char* resID, Action OnCompleate, Action OnCancel, Outcome unavailable);

    Routine UIInit() override;
    void UIButtonClicked(engine::UIButton&) override;

    Ref<Sender> sender;

private:
    Routine confirm();
    void end(Outcome);

    Handle<UIInput> pinCodeInput;
};

// Both are false when they can't be opened now: nobody will be told.

/// Links this device's account to a Twitter account.
class UIPageCommon_TwitterOAuthDialog : public UIPageCommon_TwitterPinDialog {
public:
    static bool openDialog(TQUIContentManager&, Action OnCompleate, Action OnCancel);

private:
    Task<std::optional<Outcome>> handIn(TwitterConnector::Twitter::AccessToken) override;
};

/// Takes the account over that is linked to a Twitter account.
class UIPageCommon_TwitterLoginOAuthDialog : public UIPageCommon_TwitterPinDialog {
public:
    static bool openDialog(TQUIContentManager&, Action OnCompleate, Action OnCancel);

private:
    Task<std::optional<Outcome>> handIn(TwitterConnector::Twitter::AccessToken) override;
};
