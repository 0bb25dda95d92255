#include "app/tutorial/app_tutorial_manager.hpp"
#include "app/account_manager.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/battle_entry.hpp"
#include "app/session.hpp"
#include "app/tutorial/tutorial_steps.hpp"
#include "core/tq_debug.hpp"
#include "core/word_list.hpp"
#include "engine/world.hpp"
#include "features/quest/doors/ui_page_tutorial_tips_disp.hpp"
#include "net/preferences/tq_util_data_recorder.hpp"
#include "pages/calls/app_www_manager.hpp"
#include "pages/calls/declined.hpp"
#include "pages/calls/iobservable_extensions.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "pages/ui_mask_dialog_sender.hpp"
#include "services/adjust.hpp"
#include "ui/screens.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include "ui/ui_screen_result.hpp"
#include <algorithm>
#include <fmt/format.h>
#include <utility>

COMPONENT(AppTutorialManager)

namespace {

using STEP = AppTutorialManager::STEP;
using Pages = Handle<TQUIContentManager>;
using Talk = UIPageTalk_AppTalk::Sender;

constexpr auto thenNextStep = "TUTORIAL_STEP_NEXT";

/// What the step's screen is told, if it is no story.
Ref<TQUIContentBase::SenderBase> senderOf(STEP step) {
    using Tips = UIPageTutorial_TipsDisp_Sender;
    if (step == AppTutorialManager::S0060_TIPS) return std::make_shared<Tips>(Tips::MODE::TIPS_TUTORIAL_0040);
    if (step != AppTutorialManager::S0120_RESULT) return nullptr;
    auto result = std::make_shared<UIScreenResult::Sender>();
    result->stageID = -1;
    result->_battleType = BattleType::Tutorial;
    result->isWin = true;
    result->isDalvoraBattle = false;
    return result;
}

/// The script of a step's talk. None when the server has none that can be played, or `pages` has gone.
Task<std::optional<std::string>> scriptOf(STEP step, Pages pages) {
    return UIPageTalk_AppTalk::FetchScript(std::to_string(step) + "001", pages);
}

/// Until a screen that is asked for from these pages will come. False when another one has come first.
Task<bool> mayLeave(Pages pages) {
    co_await until([=] { return !pages || (pages->IsStateIdle() && TQUISystemManager::requested().empty()); });
    co_return bool(pages);
}

/// The old page can be tapped until its screen goes.
Routine pageHasLeft() {
    auto leaving = TQUISystemManager::Instance()->CacheStackManager().CurrentPage();
    co_await until(
        [=] { return !leaving || (TQUISystemManager::requested().empty() && !TQUISystemManager::IsExecOpenReqest()); });
}

} // namespace

void AppTutorialManager::onStart() { run(prepare()); }

Routine AppTutorialManager::prepare() {
    co_await until(&TQUtil_DataRecorder::IsInit);
    UpdateTutorialStep();
    _loader.Request(UIMaskObject_WidgetPickupFrame::RES_ID);
    co_await _loader.LoadWait();
    if (auto* mask = object()->world()->find("UIMask"))
        _focusWorkObject = {_loader.Get(UIMaskObject_WidgetPickupFrame::RES_ID), *mask};
}

// ---- where the player stands

bool AppTutorialManager::IsSameStep(std::initializer_list<STEP> steps) const {
    return _tutorialMode && std::ranges::find(steps, _currentStep) != steps.end();
}

void AppTutorialManager::UpdateTutorialStep() {
    auto& stored = AccountManager::Instance().TutorialStep;
    if (stored.get().empty()) return;
    if (auto step = TutorialStep::parse(stored.get()))
        _currentStep = *step;
    else
        stored = "";
    if (IsTutorialEnd()) _tutorialMode = false; // he broke off, and took over an account that has it behind it
}

void AppTutorialManager::reach(STEP step) {
    _currentStep = step;
    _talksOn = {};
    AccountManager::Instance().TutorialStep = std::to_string(step);
    if (IsTutorialEnd()) run(Session::KeepForTwitter()); // else another device would begin with what is stored there
}

// ---- from step to step

Routine AppTutorialManager::NextStepAction(Pages pages, bool advance) {
    if (std::exchange(_changes, true)) co_return;
    struct End {
        bool& changes;
        ~End() { changes = false; }
    } end{_changes};

    _tutorialMode = !IsTutorialEnd();
    try {
        STEP next = advance ? TutorialStep::after(_currentStep) : TutorialStep::from(_currentStep);
        while (!co_await goTo(pages, next)) next = TutorialStep::after(next);
    } catch (const Declined&) {
        co_return; // the title comes, and goes on with the stored step
    }
    co_await pageHasLeft();
}

engine::Running AppTutorialManager::LeadOn(TQUIContentManager& pages) {
    _talksOn = &pages; // the step's talk isn't to begin any more
    if (!_leadingOn) _leadingOn = run(lead(&pages));
    return _leadingOn;
}

Routine AppTutorialManager::lead(Pages pages) {
    TQDebug::LogError(_tutorialMode ? fmt::format("step {} of the tutorial can't go on", int(_currentStep))
                                    : "a battle can't go on");
    co_await answerTo(std::make_shared<UIMaskDialogOKSender>(WORD_LIST::NETWORK_ERROR_TITLE,
                                                             _tutorialMode ? WORD_LIST::TUTORIAL_SKIPPED_MESSAGE
                                                                           : WORD_LIST::TUTORIAL_BATTLE_LOST_MESSAGE));
    if (!pages) co_return; // the title has come meanwhile
    if (_tutorialMode) co_return co_await NextStepAction(pages, true);
    TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
    co_await pageHasLeft();
}

/// Makes the step the current one and asks for its screen. False when it has nothing to show: the next one is due.
Task<bool> AppTutorialManager::goTo(Pages pages, STEP step) {
    _records = {};
    co_await _loader.LoadWait();
    _focusWorkObject.Remove();
    co_await fetch(step, false);
    if (auto draw = getAPIGachaResult(); step == S0210_GACHA && draw && draw->totalCount == 0) {
        reach(step);
        co_return false;
    }
    if (auto state = AppGNaviStaticParam::Instance(); step == S0030_TALK && !state->GlobalInfo())
        co_await state->waitAWhileFor(state->ResetGlobalInfo(), 12); // the first story speaks of the player
    if (!co_await mayLeave(pages)) co_return true;

    AccountManager::Instance().TutorialStep = std::to_string(step);
    const TutorialStep& row = TutorialStep::of(step);
    std::optional<std::string> script;
    if (row.story) {
        script = co_await scriptOf(step, pages);
        if (!co_await mayLeave(pages)) co_return UpdateTutorialStep(), true;
    }

    // Only now, as the old page leaves: in the new step it would take a second tap for something else.
    if (auto milestone = TutorialStep::of(_currentStep).milestone; !milestone.empty()) Adjust::tqTrackEvent(milestone);
    reach(step);

    auto sender = senderOf(step);
    if (row.story) {
        if (!script) co_return false;
        sender = *row.story ? std::make_shared<Talk>(row.story, *script, thenNextStep)
                            : std::make_shared<Talk>(*script, thenNextStep);
    }
    _tutorialMode = row.screen;
    TQUISystemManager::setScreenChange(row.screen ? row.screen : SCREEN_LIST::MYPAGE, {row.page, sender, row.forced});
    co_return true;
}

/// Tells the server the step, and takes what it has prepared for it. Without an account there is nobody to tell of.
Routine AppTutorialManager::fetch(STEP step, bool retry) {
    if (!AccountManager::Instance().hasAccount()) co_return;
    auto answer = co_await AppWWWManager::Instance()->PreloadCacheOrWWWCallEnumrator<TutorialRecords::Answer>(
        {{"pid", int(step)}, {"retry_flg", retry ? "1" : "0"}});
    _records = TutorialRecords(*answer);
    auto battle = TutorialRecords::battleOf(
        *answer, _currentStep == S0150_STRATEGIST_TRIAL ? BattleType::StrategistMastery : BattleType::Tutorial);
    if (step == S0040_BATTLE) battle->CrossFireGauge = 60; // full when its lesson comes
    BattleEntry::Save(battle);
}

void AppTutorialManager::ReCallAPI(TQUIContentManager& pages, std::function<void()> callback) {
    pages.run([this, callback]() -> Routine {
        co_await FetchAgain();
        if (callback) callback();
    });
}

// ---- talks over a page

bool AppTutorialManager::isOnStateIdle_PlayTutorial(TQUIContentManager& pages) {
    const char* page = TutorialStep::of(NowStep()).talkPage;
    if (!page) return false;
    // Once: the page is idle again after each dialog, and while its screen waits to be replaced.
    if (!_changes && _talksOn.get() != &pages) run(talkOver(_talksOn = &pages, page));
    return true;
}

/// The end of this talk is the way on, so one that can't be shown has ended.
Routine AppTutorialManager::talkOver(Pages pages, std::string pageResID) {
    const STEP step = _currentStep;
    const auto script = co_await scriptOf(step, pages);
    co_await whenIdle(pages);
    if (script && pages) {
        auto talk = std::make_shared<Talk>(*script, thenNextStep);
        pages->PageOpenOverFrame(pageResID, {.sender = talk});
        co_await until([=] { return talk->IsEnded(); });
        if (talk->End() != Talk::END::NEVER_CAME) co_return;
    }
    if (pages && step == _currentStep) CallNextStep(*pages);
}
