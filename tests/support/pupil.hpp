/*
 * Plays the tutorial through a `Player`, one decision for each call of `acts`. What the game
 * points at comes first: a frame with its hand, then the mark on a board. Only without these does
 * the page's own button decide, and where none is listed `he` reads on. `he` and the touches made
 * here work on the same player, so they share one game and one screen.
 */
#pragma once
#include "app/tutorial/app_tutorial_manager.hpp"
#include "engine/ui/panel.hpp"
#include "support/adventurer.hpp"
#include "ui/talk/ui_object_tutorial_focus_board.hpp"

/// A new player who knows nothing: he goes where the tutorial's frame, marks and arrows point, and else reads on.
class Pupil {
public:
    explicit Pupil(Player& player) : he(player), _player(player) {}

    // The leading "0" lets an empty step count as 0, where `stoi` would throw. "150" becomes
    // "0150" and is still 150, since `stoi` reads in base ten.
    static int step() { return std::stoi("0" + AccountManager::Instance().TutorialStep.get()); }

    /// What he does in this frame, if anything.
    void acts() {
        const std::string page = _player.page();
        if (page.empty()) return;
        if (const auto frame = frameToTap()) return pointedAt(), _player.screen.tap(*frame);
        if (!_player.finds("btTapArea") && page.ends_with("Talk") && followsMark()) return;

        if (page == "UIPageTutorial_TipsDisp")
            _player.tap("btRightArrow") || _player.tap("btNext");
        else if (page == "UIPageMainGame" && step() == AppTutorialManager::S0150_STRATEGIST_TRIAL) {
            if (he.fighter.isToChoose()) he.fighter.playsATurn();
        } else if (const auto button = waysOn.find(page); button != waysOn.end()) {
            if (!_player.tap(button->second)) _player.screen.tap({0, 300}); // a movie's
        } else
            he.readsOn();
    }

    Adventurer he;
    /// Told before he touches what is pointed at.
    std::function<void()> pointedAt = [] {};

private:
    inline static const std::map<std::string, std::string> waysOn = {
        {"UIPageTitle_Main", "btNext"},
        {"UIPageQuestSelect", "btQuestCell"},
        {"UIPageStageSelect", "_cellStageButton"},
        {"UIPageStageProgress", "StartGameButton"},
        {"UIPageElection", "CompleatButton"},
        {"UIPageCommon_GachaBox", ""},
        {"UIPageGacha_Result", "btNext"},
        {"UIPageGacha_ResultList", "btNext"},
        {"UIPageTitle_OpeningMovie", "btSkip"},
        {"UIPageCommon_YesNoDialog", "btOk"},
        {"UIPageCommon_OkDialog", "btOk"},
        {"UIPageMainGame_BattleInfomation", "btAllBoard"},
        {"UIPageMainGame_CrossfireDialog", "btCancel"},
        {"UIPageMainGame_HuntDialog", "btCancel"},
        {"UIPageCommon_CharacterMiniDetailDialog", "CloseButton"},
    };

    /// The middle of a frame that has its hand, once it has come to rest.
    std::optional<Vec2> frameToTap() {
        // A frame that is still fading is passed over; the next call looks again.
        for (auto* frame : _player.screen.world.root().all<UIMaskObject_WidgetPickupFrame>())
            if (frame->object()->find("hand")->activeInTree() && frame->get<engine::UIPanel>()->alpha() == 1)
                return frame->object()->worldPosition().xy();
        return {};
    }

    bool followsMark() {
        const Handle board = _player.screen.world.root().belowActive<UIObjectTutorial_focusBoard>();
        if (!board) return false;
        _player.plays(0.5); // the camera may lean
        // The handle is asked again, since half a second of play may have taken the board away.
        // The answer is true all the same: waiting was his act for this frame.
        if (!board) return true;
        pointedAt();
        const Vec2 from = board->object()->worldPosition().xy();
        if (const Object* end = board->object()->find("TutorialScreen_bg_01_01"); end->active()) {
            // `drag` leaves the finger down at the end, so it must be released, and two more
            // frames let the page take that in.
            _player.screen.drag(from, end->worldPosition().xy());
            _player.screen.pointer.release();
            _player.screen.frames(2);
        } else
            _player.screen.tap(from);
        return true;
    }

    Player& _player;
};
