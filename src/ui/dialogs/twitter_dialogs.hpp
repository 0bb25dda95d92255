#pragma once
#include <functional>

class TQUIContentManager;

// The client can't sign in at Twitter yet. Both dialogs tell the player so, and end as cancelled once he has read it.
// False when a dialog can't be opened now: nobody will be told.

/// Links this device's account to a Twitter account.
struct UIPageCommon_TwitterOAuthDialog {
    static bool openDialog(TQUIContentManager&, std::function<void()> OnCompleate, std::function<void()> OnCancel);
};

/// Takes the account over that is linked to a Twitter account.
struct UIPageCommon_TwitterLoginOAuthDialog {
    static bool openDialog(TQUIContentManager&, std::function<void()> OnCompleate, std::function<void()> OnCancel);
};
