/*
 * Makes the frame page once at the start, then keeps it one depth band above the pages beneath and
 * closed to touch while something lies over it. Depth and cover are not stored here but worked out
 * from the page lists and the pending page. They are applied when an opening is accepted and again
 * when a change ends.
 */
#include "core/tq_debug.hpp"
#include "pages/depth_band.hpp"
#include "pages/tq_ui_over_frame_base.hpp"
#include <algorithm>

void TQUIOverFrameManager::describe(Describe<TQUIOverFrameManager> d) {
    d.field("_overFramePageResourceID", &TQUIOverFrameManager::_overFramePageResourceID);
}

void TQUIOverFrameManager::onStart() {
    TQUIContentManager::onStart();
    run(makeFrame());
}

Routine TQUIOverFrameManager::makeFrame() {
    Page page = co_await makePage({_overFramePageResourceID, depthBand, {}});
    Handle<TQUIOverFrameBase> frame = dynamic_cast<TQUIOverFrameBase*>(page.get());
    if (page && !frame)
        TQDebug::LogError(
            "TQLib Error オーバーフレームにTQUIOverFrameBase派生ではないオブジェクトが設定されています RES_ID=" +
            _overFramePageResourceID);
    // A frame destroyed while it initialises empties the handle, which ends the wait and counts as
    // a failure.
    co_await until([frame] { return !frame || frame->IsInitComplete() || frame->IsInitFailed(); });
    if (!frame || frame->IsInitFailed()) {
        _isFailed = true;
        if (page) page->object()->destroy();
        co_return;
    }
    _overFrameObject = frame;
    // Depth and touch are set before the frame is asked to show, and `_isInit` comes last because
    // IsStateIdle stays false until then.
    updateFrame();
    frame->ShowRequest();
    _isInit = true;
}

/// What lies over the frame begins with the first page that was opened so: asked from the pages that are there, as
/// changes can overlap.
bool TQUIOverFrameManager::isOverFrame() const {
    auto over = [](const Page& page) { return page && page->_overFrame; };
    return over(_currentPage) || std::ranges::any_of(_stackPageList, over) ||
           (_newPageInstanceInfo && _newPageInstanceInfo->how.overFrame);
}

/// One band above all pages beneath it, those on their way out too.
int TQUIOverFrameManager::frameLayer() const {
    int top = 0;
    auto beneath = [&](const Page& page) {
        if (page && !page->_overFrame) top = std::max(top, page->PanelDepthOffset());
    };
    std::ranges::for_each(_stackPageList, beneath);
    std::ranges::for_each(_removePageList, beneath);
    beneath(_currentPage);
    if (_newPageInstanceInfo && !_newPageInstanceInfo->how.overFrame) top = std::max(top, _newPageInstanceInfo->LAYER);
    // With bands of 1000: no page, or one at 1000, gives 2000; a page at 2000 beneath gives 3000.
    return std::max(top, depthBand) + depthBand;
}

int TQUIOverFrameManager::GetPanelOffset(bool overFrame) const {
    int above = TQUIContentManager::GetPanelOffset(overFrame);
    // With the frame at 2000, a dialog gets at least 3000.
    return overFrame ? std::max(above, frameLayer() + depthBand) : above;
}

bool TQUIOverFrameManager::PageOpenMain(const std::string& resID, PageOpening how) {
    bool accepted = TQUIContentManager::PageOpenMain(resID, std::move(how));
    if (accepted) updateFrame();
    return accepted;
}

void TQUIOverFrameManager::OnCompletePageChange() {
    TQUIContentManager::OnCompletePageChange();
    updateFrame();
}

void TQUIOverFrameManager::updateFrame() {
    if (!_overFrameObject) return;
    _overFrameObject->setPanelDepth(frameLayer());
    _overFrameObject->updateTouchProtection();
}
