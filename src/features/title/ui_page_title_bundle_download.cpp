#include "features/title/ui_page_title_bundle_download.hpp"
#include "features/title/ui_page_common_boot_tips.hpp"
#include "features/title/ui_page_common_bundle_download_dialog.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/mask/ui_mask_loading_indicator.hpp"

COMPONENT(UIPageTitle_BundleDownload)

Routine UIPageTitle_BundleDownload::UIInit() {
    _step = UIObjectBundleDownload::IsAllThere() ? DOWNLOAD_COMPLETE : DOWNLOAD_CONFIRM;
    co_await nextFrame();
}

bool UIPageTitle_BundleDownload::OnStateIdle_OtherPageOpenCheck() {
    switch (_step) {
    case DOWNLOAD_CONFIRM: _step = DOWNLOAD_PRE; return UIPageCommon_BundleDownloadDialog::openNotice(*ContentRoot);
    case DOWNLOAD_PRE:
        _step = DOWNLOAD_WAIT;
        UIMaskLoadingIndicator::IsLoadIndicatorEnable = false;
        return UIPageCommon_BundleDownloadDialog::openDialog(*ContentRoot, UIObjectBundleDownload::Missing(true), {},
                                                             true);
    case DOWNLOAD_WAIT: {
        _step = DOWNLOAD_COMPLETE;
        auto* rest = object()->add<UIObjectBundleDownload>();
        run(fetchBehindTips(rest));
        return ContentRoot->PageOpen("RES_ID_UIPAGECOMMON_BOOTTIPS",
                                     {.stack = true, .sender = std::make_shared<UIPageCommon_BootTips::Sender>(rest)});
    }
    case DOWNLOAD_COMPLETE:
        UIMaskLoadingIndicator::IsLoadIndicatorEnable = true;
        UIObjectBundleDownload::IsAllThere(); // remembers it, if it is so
        if (auto sender = GetSenderObject<Sender>(); sender && sender->finishEvent) sender->finishEvent();
        Close();
        break;
    default: break;
    }
    return UIAnimatorPageAppBase::OnStateIdle_OtherPageOpenCheck();
}

Routine UIPageTitle_BundleDownload::fetchBehindTips(Handle<UIObjectBundleDownload> rest) {
    co_await nextFrame();
    co_await whenIdle(ContentRoot);
    rest->SetUP(UIObjectBundleDownload::Missing(false));
    rest->DownloadRequestAll();
}

void UIPageTitle_BundleDownload::OnDestroySafety() {
    UIMaskLoadingIndicator::IsLoadIndicatorEnable = true;
    UIAnimatorPageAppBase::OnDestroySafety();
}
