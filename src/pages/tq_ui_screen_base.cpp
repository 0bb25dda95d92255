#include "pages/tq_ui_screen_base.hpp"
#include "engine/ui/panel.hpp"
#include "net/api/tq_kpi_manager_base.hpp"
#include "pages/tq_ui_over_frame_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"

static constexpr float musicFade = 2; // seconds

void TQUIScreenBase::describe(Describe<TQUIScreenBase> d) {
    d.field("_defaultPageResourceID", &TQUIScreenBase::_defaultPageResourceID)
        .field("_startFaderID", &TQUIScreenBase::_startFaderID)
        .field("_bgmPlay", &TQUIScreenBase::_bgmPlay)
        .field("_bgmStop", &TQUIScreenBase::_bgmStop)
        .field("_bgmResID", &TQUIScreenBase::_bgmResID)
        .field("_isUseGNavi", &TQUIScreenBase::_isUseGNavi);
}

TQUIContentManager& TQUIScreenBase::CacheStackManager() const {
    if (auto* manager = get<TQUIContentManager>()) return *manager;
    throw std::runtime_error(name() + " is a screen without a content manager");
}

void TQUIScreenBase::setPageTarget(const std::string& target) {
    if (!target.empty()) _defaultPageResourceID = target;
}

Routine TQUIScreenBase::UIInit() {
    auto* frame = get<TQUIOverFrameManager>();
    if (!frame) co_return;
    co_await until([frame] { return frame->IsOverflameInitComplete() || frame->IsOverflameInitFailed(); });
    if (frame->IsOverflameInitFailed()) throw std::runtime_error("its frame page can't be made");
}

void TQUIScreenBase::UIInitEnd() {
    if (!_defaultPageResourceID.empty())
        CacheStackManager().PageOpen(_defaultPageResourceID,
                                     {.sender = GetSenderObject<SenderBase>(), .faderID = _startFaderID});
    if (auto* panel = get<engine::UIPanel>()) panel->setDepth(0);
    if (auto trackers = TQKpiManagerBase::Instance()) trackers->TrackingUiScreen(name());
}

Routine TQUIScreenBase::ShowUI() {
    if (!_defaultPageResourceID.empty()) co_await until([this] { return CacheStackManager().getPageCount() > 0; });
    co_await nextFrame();
}

void TQUIScreenBase::UIInit_LibSealed() {
    if (_bgmPlay)
        TQAudioManager::Play(_bgmResID, true, musicFade);
    else if (_bgmStop)
        TQAudioManager::StopAllAtType(AUDIO_TYPE::BGM, false, musicFade);
}
