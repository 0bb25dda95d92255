#include "battle/view/end/mg_phase_battle_end.hpp"
#include "battle/view/hud/ui_page_main_game.hpp"
#include "battle/view/mg_manager.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/ui_page_common_yes_no_dialog.hpp"

/// Has the battle come to its end meanwhile? Then there is nothing left to give up.
static bool isOver() { return !MGManager::InitEnd() || MGManager::BattleInfo().IsBattleEnd(); }

/// Not while somebody falls or a bottle is thrown: that may be the last foe.
static Routine giveUp() {
    co_await until([] {
        return !MGManager::InitEnd() ||
               (MGManager::Battle().PhaseManager.NowPhase() != MGDef::PHASE::CAPTURE &&
                std::ranges::none_of(MGManager::BattleInfo().AllFieldParam(), &MGChrParam::IsDeadReservation));
    });
    if (!isOver()) MGManager::BattleInfo().SetForceResult(MGDef::RESULT_TYPE::PLAYER_LEAVING);
}

/// Once the menu has gone. The rules notice the result at their next look.
static Routine askToGiveUp(Handle<TQUIContentBase> menu) {
    std::string notes = WORD_LIST::MAINGAME_QUEST_GIVE_UP_MESSAGE;
    if (!MGManager::BattleInfo().IsNoHuntAction()) notes += WORD_LIST::MAINGAME_QUEST_GIVE_UP_SUBMESSAGE;
    auto& pages = MGManager::ContentManager();
    co_await until([&] { return !menu && pages.IsStateIdle(); });
    if (isOver()) co_return;
    const auto answer = [](bool yes) {
        if (yes) MGManager::Instance()->run(giveUp());
    };
    UIPageCommon_YesNoDialogAddSub::openDialog(pages, WORD_LIST::CONFIRMATION_TITLE,
                                               WORD_LIST::MAINGAME_QUEST_GIVE_UP_TITLE, notes, "", answer,
                                               WORD_LIST::ANSWER_YES, WORD_LIST::ANSWER_NO);
}

/// The way out of a battle: a player gives up, a spectator stops watching. The battle goes on behind it.
class UIPageMainGame_Menu : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageMainGame_Menu> d) {
        using Self = UIPageMainGame_Menu;
        d.field("_rightText", &Self::_rightText)
            .field("_leftText", &Self::_leftText)
            .field("_text", &Self::_text)
            .field("battleIdObj", &Self::battleIdObj)
            .field("_goesOn", &Self::_goesOn)
            .field("_waits", &Self::_waits);
    }

protected:
    Routine UIInit() override {
        isWatching = MGManager::BattleData().BTType == BattleType::Watching;
        if (!isWatching) {
            const bool goesOn =
                !MGManager::BattleInfo().timeIsInfinity() || MGManager::Page<UIPageMainGame>()->IsAuto();
            (goesOn ? _goesOn : _waits)->setActive(true);
            co_return;
        }
        _rightText->setText(WORD_LIST::WATCHING_UI_INTERRUPTION);
        _leftText->setText(WORD_LIST::WATCHING_UI_CLOSE);
        _text->setText(std::to_string(MGManager::BattleData().BTID));
        battleIdObj->setActive(true);
    }

    void UIButtonClicked(engine::UIButton& button) override {
        if (_isLeaving) return;
        if (isWatching && button.name() == "btBack") return (void)run(stopWatching());
        Close();
        if (!isWatching && button.name() == "btEnd") MGManager::Instance()->run(askToGiveUp(this));
    }

private:
    Routine stopWatching() {
        _isLeaving = true;
        return endWatching(MGManager::Battle());
    }

    Handle<UILabel> _rightText, _leftText, _text;
    Handle<Object> battleIdObj, _goesOn, _waits; ///< the last two: whether the battle waits for him
    bool isWatching = false, _isLeaving = false;
};

COMPONENT(UIPageMainGame_Menu)
