#include "ui/mask/ui_mask_loading_indicator.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "resources/loading/tq_asset_bundle_loader.hpp"
#include "resources/tweens/tweener.hpp"
#include <utility>

COMPONENT(UIMaskLoadingIndicator)

void UIMaskLoadingIndicator::describe(Describe<UIMaskLoadingIndicator> d) {
    d.field("_tweener", &UIMaskLoadingIndicator::_tweener)
        .field("_labelLoadCount", &UIMaskLoadingIndicator::_labelLoadCount)
        .field("_labelLoadProgress", &UIMaskLoadingIndicator::_labelLoadProgress)
        .field("_colliderObject", &UIMaskLoadingIndicator::_colliderObject)
        .field("_markObject", &UIMaskLoadingIndicator::_markObject)
        .field("_countObject", &UIMaskLoadingIndicator::_countObject)
        .field("_retryObject", &UIMaskLoadingIndicator::_retryObject);
}

void UIMaskLoadingIndicator::onStart() {
    if (auto server = AppWWWManager::Instance()) // the next touches come before the next update
        server->loadBegins.subscribe(this, [this] { _colliderObject->setActive(true); });
}

void UIMaskLoadingIndicator::onUpdate() {
    auto server = AppWWWManager::Instance();
    int packages = 0;
    float progress = 0;
    if (IsLoadIndicatorEnable) progress = TQAssetBundleLoader::Instance().getProgressSum(packages);

    const bool retries = server && AppWWWManager::GetRetryCount() > 0;
    const bool loads = packages > 0 || (server && server->LoadingCount() > 0);
    _timer = retries ? DISP_DELAY_TIME : loads ? _timer + float(frames().delta) : 0;
    _colliderObject->setActive(retries || loads);
    _retryObject->setActive(retries);
    showMark(_timer >= DISP_DELAY_TIME);
    showCounts(packages, progress);
}

void UIMaskLoadingIndicator::showMark(bool show) {
    if (std::exchange(_isMarkShow, show) != show) {
        _tweener->PlayAlone(show ? "show" : "hide");
    }
    _markObject->setActive(!IsMarkHidden && (show || _tweener->IsPlaying("hide"))); // unseen, it doesn't turn
}

void UIMaskLoadingIndicator::showCounts(int packages, float progress) {
    const bool counts = packages > 0 && progress >= 0.01f;
    _countObject->setActive(counts);
    _labelLoadCount->setText(counts ? std::to_string(packages) + WORD_LIST::DOWNLOAD_UI_NAME_FILE : "");
    _labelLoadProgress->setText(counts ? std::to_string(int(progress * 100)) + "%" : "");
}
