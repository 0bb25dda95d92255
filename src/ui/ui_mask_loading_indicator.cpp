/*
 * Shows each frame whether server calls or packages are loading: touches are blocked at once, a
 * mark follows after a delay, and labels tell the count and percentage of the packages. A second
 * component, independent of the first, picks the boards beside the page once at its start, by the
 * shape of the screen.
 */
#include "ui/ui_mask_loading_indicator.hpp"
#include "engine/ui/label.hpp"
#include "engine/window/application.hpp"
#include "net/app_www_manager.hpp"
#include "resources/tq_asset_bundle_loader.hpp"

COMPONENT(UIMaskLoadingIndicator)
COMPONENT(UIMaskBoardManager)

void UIMaskLoadingIndicator::describe(Describe<UIMaskLoadingIndicator> d) {
    d.field("_labelLoadCount", &UIMaskLoadingIndicator::_labelLoadCount)
        .field("_labelLoadProgress", &UIMaskLoadingIndicator::_labelLoadProgress)
        .field("_colliderObject", &UIMaskLoadingIndicator::_colliderObject)
        .field("_markObject", &UIMaskLoadingIndicator::_markObject)
        .field("_retryObject", &UIMaskLoadingIndicator::_retryObject);
}

void UIMaskLoadingIndicator::onUpdate() {
    auto server = AppWWWManager::Instance();
    int packages = 0;
    float progress = 0;
    // When switched off, packages stays 0, so downloads neither block nor show.
    if (IsLoadIndicatorEnable) progress = TQAssetBundleLoader::Instance().getProgressSum(packages);

    const bool retries = server && AppWWWManager::GetRetryCount() > 0;
    const bool loads = packages > 0 || (server && server->LoadingCount() > 0);
    // A retry fills the timer, so the mark shows without delay. A frame with nothing to load
    // empties it, so short loads with a gap between them don't add up.
    _timer = retries ? DISP_DELAY_TIME : loads ? _timer + float(frames().delta) : 0;
    _colliderObject->setActive(retries || loads);
    _retryObject->setActive(retries);
    _markObject->setActive(_timer >= DISP_DELAY_TIME);

    // Three packages at 0.256 show "3ファイル" and "25%": the percentage is cut, not rounded.
    const bool counts = packages > 0 && progress >= 0.01f;
    _labelLoadCount->setText(counts ? std::to_string(packages) + "ファイル" : "");
    _labelLoadProgress->setText(counts ? std::to_string(int(progress * 100)) + "%" : "");
}

void UIMaskBoardManager::describe(Describe<UIMaskBoardManager> d) {
    d.field("_verticalBoard", &UIMaskBoardManager::_verticalBoard)
        .field("_sideMaskBoard", &UIMaskBoardManager::_sideMaskBoard);
}

void UIMaskBoardManager::onStart() {
    auto& screen = engine::Application::of(*this).canvas.screen();
    // 1080 by 1920 gives 0.5625 and counts as high; 3 by 4 gives 0.75 and doesn't.
    const bool high = float(screen.width()) / float(screen.height()) < 0.5633803f;
    for (auto& board : _verticalBoard) board->setActive(high);
    for (auto& board : _sideMaskBoard) board->setActive(!high);
}
