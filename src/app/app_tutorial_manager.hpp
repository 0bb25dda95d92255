#pragma once
#include "core/tq_manager_base.hpp"
#include "core/ui/tq_ui_content_manager.hpp"

/// Leads a new player from the registration to the home screen, and comes back to where he left off.
///
/// So far the way is registration, then home: `stepList` grows as the screens between them come.
class AppTutorialManager : public TQManagerBase<AppTutorialManager> {
public:
    enum STEP {
        S0000_INITIAL = 0,
        S0010_OPENING = 10,
        S0030_TALK = 30,
        S0040_BATTLE = 40,
        S0050_TALK = 50,
        S0060_TIPS = 60,
        S0070_QUEST = 70,
        S0080_TALK = 80,
        S0090_PROGRESS = 90,
        S0100_ELECTION = 100,
        S0110_BATTLE = 110,
        S0120_RESULT = 120,
        S0130_TALK = 130,
        S0150_STRATEGIST_TRIAL = 150,
        S0180_TALK = 180,
        S0190_MYPAGE = 190,
        S0200_SHOP = 200,
        S0210_GACHA = 210,
        S0211_GACHA_SELECT = 211,
        S0220_SHOP = 220,
        S0230_MYPAGE = 230,
        S0240_FORMATION = 240,
        S0250_MYPAGE = 250,
        S0260_MOVIE = 260,
        S0990_FINISHED = 990,
    };
    static constexpr STEP START_STEP = S0000_INITIAL, FINAL_STEP = S0990_FINISHED;

    static void describe(Describe<AppTutorialManager>) {}

    /// Is it running now?
    bool IsTutorialMode() const { return _tutorialMode; }
    bool IsTutorialEnd() const { return _currentStep == FINAL_STEP; }
    /// The last one, while it doesn't run.
    STEP NowStep() const { return _tutorialMode ? _currentStep : FINAL_STEP; }
    bool IsSameStep(std::initializer_list<STEP> steps) const;

    /// Goes on with the step that the player has reached.
    void StartTutorial(TQUIContentManager& pages) { run(NextStepAction(&pages, false)); }
    void CallNextStep(TQUIContentManager& pages) { run(NextStepAction(&pages, true)); }
    /// Reads again what the account has stored: another one may have been taken over.
    void UpdateTutorialStep();

protected:
    void onStart() override;

private:
    STEP after(STEP) const;
    Routine NextStepAction(Handle<TQUIContentManager> pages, bool advance);

    std::vector<STEP> stepList{S0000_INITIAL, S0010_OPENING, S0990_FINISHED};
    STEP _currentStep = START_STEP;
    bool _tutorialMode = false, _changes = false;
};
