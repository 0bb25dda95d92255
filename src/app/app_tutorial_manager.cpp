#include "app/app_tutorial_manager.hpp"
#include "app/account_manager.hpp"
#include "core/records/tutorial.hpp"
#include "core/ui/load_sequence_handler.hpp"
#include "core/ui/tq_ui_system_manager.hpp"
#include "core/ui/web_api_call_handler.hpp"
#include "net/tq_util_data_recorder.hpp"
#include <algorithm>
#include <charconv>

COMPONENT(AppTutorialManager)

void AppTutorialManager::onStart() {
    run([](AppTutorialManager* self) -> Routine {
        co_await until(&TQUtil_DataRecorder::IsInit);
        self->UpdateTutorialStep();
    }(this));
}

bool AppTutorialManager::IsSameStep(std::initializer_list<STEP> steps) const {
    return _tutorialMode && std::ranges::find(steps, _currentStep) != steps.end();
}

void AppTutorialManager::UpdateTutorialStep() {
    auto& stored = AccountManager::Instance().TutorialStep;
    const std::string& text = stored.get();
    if (text.empty()) return;
    int step = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), step);
    if (error == std::errc() && end == text.data() + text.size())
        _currentStep = STEP(step);
    else
        stored = "";
}

AppTutorialManager::STEP AppTutorialManager::after(STEP step) const {
    auto at = std::ranges::find(stepList, step);
    return at == stepList.end() || at + 1 == stepList.end() ? FINAL_STEP : at[1];
}

Routine AppTutorialManager::NextStepAction(Handle<TQUIContentManager> pages, bool advance) {
    if (std::exchange(_changes, true)) co_return; // a second tap
    struct End {
        bool& changes;
        ~End() { changes = false; }
    } end{_changes};

    _tutorialMode = true;
    const STEP next = advance || _currentStep == START_STEP ? after(_currentStep) : _currentStep;
    auto& account = AccountManager::Instance();
    if (!account.UserID.get().empty())
        co_await LoadSequenceHandler({std::make_shared<WebAPICallHandler<API_tutorial_manageProgress::result>>(
                                         APIParameters{{"pid", int(next)}, {"retry_flg", "0"}})})
            .AsObservable();
    co_await whenIdle(pages);
    if (next == S0010_OPENING)
        TQUISystemManager::setScreenChange("RES_ID_UIScreenRegist");
    else {
        _tutorialMode = false;
        TQUISystemManager::setScreenChange("RES_ID_UIScreenMypage", {.isForceSamePage = true});
    }
    _currentStep = next;
    account.TutorialStep = std::to_string(next);
    co_await nextFrame();
}
