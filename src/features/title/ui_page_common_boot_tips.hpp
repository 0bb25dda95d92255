#pragma once
#include "core/widgets.hpp"
#include "features/title/ui_object_bundle_download.hpp"
#include "ui/ui_animator_page_app_base.hpp"

class UIObject_WaitOption_NPCTalkView;

/// Keeps the player company until the last package is there: the navigator talks, and asks her questions. When he goes
/// on, the server hears his answers.
class UIPageCommon_BootTips : public UIAnimatorPageAppBase {
public:
    struct Sender : SenderBase {
        explicit Sender(Handle<UIObjectBundleDownload> downloader) : _downloader(downloader) {}
        Handle<UIObjectBundleDownload> _downloader;
    };

    static void describe(Describe<UIPageCommon_BootTips>);

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void UIUpdate() override;
    void UIButtonClicked(engine::UIButton&) override;

private:
    void fetchTalk();
    void sendAnswers();

    Handle<UIObjectBundleDownload> _downloader;
    Handle<UILabel> _labelMessage, _labelNetworkTips, _nextButtonLabel;
    Handle<UIProgressBar> _slider;
    Handle<UIObject_WaitOption_NPCTalkView> _waitOptionTalkView;
    Handle<UIButton> _nextButton;
    Handle<Object> gaugeRoot;
    Subscription _sending;
    int _sent = 0; ///< how often he has asked for that
};
