#pragma once
#include "core/ui/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"
#include "ui/ui_object_bundle_download.hpp"

/// Keeps the player company until the last package is there, and goes on when he touches the button.
class UIPageCommon_BootTips : public UIAnimatorPageAppBase {
public:
    struct Sender : SenderBase {
        explicit Sender(Handle<UIObjectBundleDownload> downloader) : _downloader(downloader) {}
        Handle<UIObjectBundleDownload> _downloader;
    };

    static void describe(Describe<UIPageCommon_BootTips>);

protected:
    Routine UIInit() override;
    void UIUpdate() override;
    void UIButtonClicked(engine::UIButton&) override;
    void GNaviSetting() override {}

private:
    Ref<Sender> _sender;
    Handle<UILabel> _labelMessage, _labelNetworkTips, _nextButtonLabel;
    Handle<UIProgressBar> _slider;
    Handle<UIButton> _nextButton;
    Handle<Object> gaugeRoot;
};
