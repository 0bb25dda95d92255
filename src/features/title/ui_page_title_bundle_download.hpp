#pragma once
#include "ui/ui_animator_page_app_base.hpp"

class UIObjectBundleDownload;

/// Fetches all packages for a player who comes back, one step each time that the page is free again.
class UIPageTitle_BundleDownload : public UIAnimatorPageAppBase {
public:
    struct Sender : SenderBase {
        std::function<void()> finishEvent;
    };
    static void describe(Describe<UIPageTitle_BundleDownload>) {}

protected:
    Routine UIInit() override;
    bool OnStateIdle_OtherPageOpenCheck() override;
    void UIButtonClicked(engine::UIButton&) override {}
    void OnDestroySafety() override;

private:
    Routine fetchBehindTips(Handle<UIObjectBundleDownload> rest);

    enum STEP { START, DOWNLOAD_CONFIRM, DOWNLOAD_PRE, DOWNLOAD_WAIT, DOWNLOAD_COMPLETE };
    STEP _step = START;
};
