#pragma once
#include "core/records/system.hpp"
#include "core/widgets.hpp"
#include "features/title/ui_object_bundle_download.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Fetches packages while the player reads tips, and closes when all are there.
class UIPageCommon_BundleDownloadDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGECOMMON_BUNDLEDOWNLOADDIALOG";
    struct Sender : SenderBase {
        std::function<void()> loadFinishEvent;
        UIObjectBundleDownload::Packages loadTargetBundleInfoList;
        bool isDownloadAll = false; ///< at once, not one after the other
    };

    static void describe(Describe<UIPageCommon_BundleDownloadDialog>);

    /// Tells the player beforehand that a download begins.
    static bool openNotice(TQUIContentManager&);
    static bool openDialog(TQUIContentManager&, UIObjectBundleDownload::Packages packages,
                           std::function<void()> loadFinishEvent, bool isDownloadAll);

protected:
    Routine UIInit() override;
    void UIUpdate() override;
    void UIButtonClicked(engine::UIButton&) override {}

private:
    Routine showTips();
    Routine end();

    Handle<UILabel> _labelMessage, _labelNetworkTips, _messageLabel, _nameLabel;
    Handle<UIProgressBar> _slider;
    Handle<UIObjectBundleDownload> _downloader;
};
