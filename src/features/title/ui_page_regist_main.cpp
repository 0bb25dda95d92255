#include "features/title/ui_page_regist_main.hpp"
#include "app/account_manager.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "engine/play/tween.hpp"
#include "features/title/ui_page_common_boot_tips.hpp"
#include "features/title/ui_page_common_bundle_download_dialog.hpp"
#include "ui/mask/ui_mask_loading_indicator.hpp"
#include "ui/navigation/bars.hpp"

COMPONENT(UIPageRegist_Main)

void UIPageRegist_Main::describe(Describe<UIPageRegist_Main> d) { d.field("_bgAlphe", &UIPageRegist_Main::_bgAlphe); }

void UIPageRegist_Main::GNaviSetting() { hideBars(); }

void UIPageRegist_Main::UpdateStep(STEP step) {
    if (step == DOWNLOAD_CONFIRM && UIObjectBundleDownload::IsAllThere()) step = MOVIE;
    if (step == REGIST && AccountManager::Instance().hasAccount()) step = DOWNLOAD_WAIT;
    if (step == DOWNLOAD_WAIT && UIObjectBundleDownload::IsAllThere()) step = DOWNLOAD_COMPLETE;
    _step = step;
}

Routine UIPageRegist_Main::UIInit() {
    UpdateStep(DOWNLOAD_CONFIRM);
    co_await nextFrame();
}

bool UIPageRegist_Main::OnStateIdle_OtherPageOpenCheck() {
    switch (_step) {
    case DOWNLOAD_CONFIRM: UpdateStep(DOWNLOAD_PRE); return UIPageCommon_BundleDownloadDialog::openNotice(*ContentRoot);
    case DOWNLOAD_PRE:
        UpdateStep(MOVIE);
        UIMaskLoadingIndicator::IsLoadIndicatorEnable = false;
        return UIPageCommon_BundleDownloadDialog::openDialog(*ContentRoot, UIObjectBundleDownload::Missing(true), {},
                                                             true);
    case MOVIE:
        UpdateStep(REGIST);
        if (_bgAlphe) _bgAlphe->play(false);
        if (!UIObjectBundleDownload::IsAllThere()) fetchMissing();
        return ContentRoot->PageOpen("RES_ID_UIPAGETUTORIAL_OPENING", {.stack = true});
    case REGIST:
        UpdateStep(DOWNLOAD_WAIT);
        if (_bgAlphe) _bgAlphe->play(true); // it is seen again when no tips follow the name
        return ContentRoot->PageOpen("RES_ID_UIPAGETITLE_REGIST", {.stack = true});
    case DOWNLOAD_WAIT:
        _step = DOWNLOAD_COMPLETE;
        if (!_bundleDL || _bundleDL->IsComplete()) fetchMissing(); // the device has emptied its cache meanwhile
        if (_bgAlphe) _bgAlphe->play(true);
        run(complete());
        return ContentRoot->PageOpen(
            "RES_ID_UIPAGECOMMON_BOOTTIPS",
            {.stack = true, .sender = std::make_shared<UIPageCommon_BootTips::Sender>(_bundleDL)});
    case DOWNLOAD_COMPLETE: AppTutorialManager::Instance()->CallNextStep(*ContentRoot); break;
    default: break;
    }
    return UIAnimatorPageAppBase::OnStateIdle_OtherPageOpenCheck();
}

void UIPageRegist_Main::fetchMissing() {
    auto missing = UIObjectBundleDownload::Missing(true);
    for (auto& package : UIObjectBundleDownload::Missing(false)) missing.push_back(package);
    if (!_bundleDL) _bundleDL = object()->add<UIObjectBundleDownload>();
    _bundleDL->SetUP(missing);
    _bundleDL->StartDownload();
}

/// The player may leave, or have all packages, before the last step that would do this.
void UIPageRegist_Main::UIOnDelete() {
    UIMaskLoadingIndicator::IsLoadIndicatorEnable = true;
    UIAnimatorPageAppBase::UIOnDelete();
}

Routine UIPageRegist_Main::complete() {
    co_await nextFrame();
    co_await whenIdle(ContentRoot);
    if (!_bundleDL) co_return;
    _bundleDL->DownloadRequestAll();
    co_await until([this] { return _bundleDL->IsComplete(); });
    UIMaskLoadingIndicator::IsLoadIndicatorEnable = true;
    UIObjectBundleDownload::IsAllThere(); // remembers it, if it is so
}
