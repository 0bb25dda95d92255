#include "features/title/ui_page_common_boot_tips.hpp"
#include "core/records/system.hpp"
#include "core/tq_debug.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/progress_bar.hpp"
#include "net/api/numbers_object.hpp"
#include "pages/calls/load_sequence_handler.hpp"
#include "pages/calls/web_api_call_handler.hpp"
#include "resources/tweens/observable_tweener.hpp"
#include "ui/talk/ui_object_wait_option_npc_talk_view.hpp"

COMPONENT(UIPageCommon_BootTips)

static constexpr int mostSendings = 2;

/// Calls the server. `accepted` hears a result without an error; the log hears any other.
template <class R, class F> static Subscription call(engine::Owner* owner, APIParameters fields, F accepted) {
    auto step = std::make_shared<WebAPICallHandler<R>>(fields, [accepted](const Ref<R>& result) {
        if (result->errorCode)
            TQDebug::LogError("Error: ErrorCode" + std::to_string(result->errorCode));
        else
            accepted(*result);
    });
    return LoadSequenceHandler({step}).StartSequence(owner);
}

void UIPageCommon_BootTips::describe(Describe<UIPageCommon_BootTips> d) {
    d.field("_labelMessage", &UIPageCommon_BootTips::_labelMessage)
        .field("_labelNetworkTips", &UIPageCommon_BootTips::_labelNetworkTips)
        .field("_nextButtonLabel", &UIPageCommon_BootTips::_nextButtonLabel)
        .field("_slider", &UIPageCommon_BootTips::_slider)
        .field("_waitOptionTalkView", &UIPageCommon_BootTips::_waitOptionTalkView)
        .field("_nextButton", &UIPageCommon_BootTips::_nextButton)
        .field("gaugeRoot", &UIPageCommon_BootTips::gaugeRoot);
}

Routine UIPageCommon_BootTips::UIInit() {
    _downloader = NeedSenderObject<Sender>()->_downloader;
    _labelNetworkTips->setText(WORD_LIST::DOWNLOAD_UI_CAUTION_SMARTPHONE);
    fetchTalk();
    co_await nextFrame();
}

void UIPageCommon_BootTips::fetchTalk() {
    using Started = API_system_startSubResourceDownload::result;
    call<Started>(this, {}, [this](const Started& started) {
        if (!started.tipsInfo) return;
        // The view's own widget stands in for her until she comes.
        ObservableTweener::FloatTweener(1, 0, 0.5f).subscribe(this, [this](float alpha) {
            _waitOptionTalkView->get<UIWidget>()->setAlpha(alpha);
        });
        _waitOptionTalkView->Data = WaitOptionNPCTalkDataMapper::ToWaitOptionNPCTalkData(*started.tipsInfo, Loader());
    });
}

void UIPageCommon_BootTips::UIUpdate() {
    if (!_downloader) return;
    _labelMessage->setText(_downloader->Message());
    _slider->setValue(_downloader->Progress());
    if (!_downloader->IsComplete()) return;
    _nextButton->object()->setActive(true);
    gaugeRoot->setActive(false);
    if (IsTouchEnable()) _nextButtonLabel->setText(WORD_LIST::BOOT_TIPS_UI_TOUCH_START);
}

void UIPageCommon_BootTips::UIButtonClicked(engine::UIButton& button) {
    if (button.name() != "NextButton" || _sending) return;
    // Answers that the server refuses again and again don't keep him out of the game.
    _waitOptionTalkView->AnswerDic().empty() || ++_sent > mostSendings ? Close() : sendAnswers();
}

void UIPageCommon_BootTips::sendAnswers() {
    const auto& answers = _waitOptionTalkView->AnswerDic();
    _sending = call<API_system_endSubResourceDownload::result>(
        this, {{"answers", numbersObject({answers.begin(), answers.end()})}}, [this](auto&) { Close(); });
}
