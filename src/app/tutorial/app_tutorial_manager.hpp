#pragma once
#include "app/tutorial/focus_work.hpp"
#include "app/tutorial/tutorial_records.hpp"
#include "battle/flow/battle_input.hpp"
#include "core/tq_manager_base.hpp"
#include "core/tutorial_plan.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include <functional>
#include <optional>

/// Leads a new player from the registration to the home screen, and comes back to where he left off. Each step is a
/// screen or a story. Meanwhile pages show the records that come with the step, and call `CallNextStep` when the player
/// has done what it asks.
class AppTutorialManager : public TQManagerBase<AppTutorialManager>, public TutorialPlan {
public:
    static void describe(Describe<AppTutorialManager>) {}

    /// Is it running now?
    bool IsTutorialMode() const { return _tutorialMode; }
    bool IsTutorialEnd() const { return _currentStep == FINAL_STEP; }
    /// The last one, while it doesn't run.
    STEP NowStep() const { return _tutorialMode ? _currentStep : FINAL_STEP; }
    bool IsSameStep(std::initializer_list<STEP> steps) const;

    /// Goes on with the step that the player has reached.
    void StartTutorial(TQUIContentManager& pages) { run(NextStepAction(&pages, false)); }
    /// Does nothing while the last call is still on its way: a second tap skips no step.
    void CallNextStep(TQUIContentManager& pages) { run(NextStepAction(&pages, true)); }
    /// For a step, a lesson or any battle that can't go on, whatever the reason: tells the player, and leads him to the
    /// tutorial's next step, or else home. Ends when the page that asked has left.
    engine::Running LeadOn(TQUIContentManager& pages);
    /// For a page that has become idle: opens the step's talk over it. False when the step has none.
    bool isOnStateIdle_PlayTutorial(TQUIContentManager& pages);
    /// Fetches the step's records anew. `callback` isn't called once `pages` has gone.
    void ReCallAPI(TQUIContentManager& pages, std::function<void()> callback);
    /// The same for a routine.
    Routine FetchAgain() { return fetch(NowStep(), true); }

    /// Reads again what the account has stored: another one may have been taken over.
    void UpdateTutorialStep();
    /// Back to the beginning, in memory only.
    void ResetTutorialStep() { _currentStep = START_STEP; }

    /// What the player may do in the battle.
    BattleInput& Input() { return _input; }
    /// The frame round what he should look at.
    FocusWork& Focus() { return _focusWorkObject; }

    // The step's records; none until they have come.

    auto getAPIMyPageResult() const { return _records._apiMypageResult; }
    auto getAPIMapListResult() const { return _records._apiMapResult; }
    auto getAPIStageListResult() const { return _records._apiStageResult; }
    auto getAPIAreaListResult() const { return _records._apiAreaResult; }
    auto getAPIReqwardResult() const { return _records._apiRewardResult; }
    auto getAPIShopResult() const { return _records._apiShopResult; }
    auto getAPIGachaResult() const { return _records._apiGachaResult; }

protected:
    void onStart() override;

private:
    using Pages = Handle<TQUIContentManager>;

    Routine prepare();
    Routine NextStepAction(Pages, bool advance);
    Routine lead(Pages);
    Task<bool> goTo(Pages, STEP);
    Routine fetch(STEP, bool retry);
    void reach(STEP);
    Routine talkOver(Pages, std::string pageResID);

    STEP _currentStep = START_STEP;
    bool _tutorialMode = false;
    bool _changes = false;      ///< a step is on its way
    engine::Running _leadingOn; ///< from what can't go on
    Pages _talksOn;             ///< where the step's talk was begun
    TQResourceLoadHelper _loader{this};
    FocusWork _focusWorkObject;
    BattleInput _input;
    TutorialRecords _records;
};

inline bool inTutorial() { return AppTutorialManager::Instance()->IsTutorialMode(); }
