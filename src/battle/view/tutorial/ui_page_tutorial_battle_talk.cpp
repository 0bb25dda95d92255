#include "app/tutorial/app_tutorial_manager.hpp"
#include "battle/view/mg_manager.hpp"
#include "battle/view/stage/mg_3d_stage_work.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/camera.hpp"
#include "features/quest/doors/ui_page_tutorial_tips_disp.hpp"
#include "ui/talk/talk_command.hpp"
#include "ui/talk/ui_object_tutorial_focus_board.hpp"
#include "ui/talk/ui_page_talk_app_talk.hpp"
#include <algorithm>

/// The talk over a scripted battle. It covers the battle's buttons, and leaves the field free. Besides a talk's
/// commands:
///
///     phase_wait,input            the step lasts until the player is to choose
///     phase_wait,battleend        or until the battle is over; one that goes on instead is left
///     input_wait,unitmove,FROM,TO he may do only this, and the step ends when he has
///     input_wait,crossfire,PANEL  the same for a shot, or with "hunt" for a bottle
///     focus_board,SIDE,PANEL[,TO] a mark on this panel, or an arrow from it, as long as each step repeats the line
///     set_enemy_move,FROM,TO      what the opponent does from now on
///     set_item,SIDE,CODE,PANEL    an item falls there
///     panel_fill                  the player's panels are painted, but for the last
///     show_tips,NUMBER            for this step, a bubble that leads to cards about it
///     mascot_action,GOOD          or DAMAGE
///
/// SIDE is E for the opponent's.
class UIPageTutorial_BattleTalk : public UIPageTalk_AppTalk {
public:
    static void describe(Describe<UIPageTutorial_BattleTalk> d) {
        d.base<UIPageTalk_AppTalk>().field("_fukidashiObject", &UIPageTutorial_BattleTalk::_fukidashiObject);
    }

private:
    struct Mark {
        bool isEnemy;
        int panel, to; ///< -1: no arrow
        bool operator==(const Mark&) const = default;
    };
    struct Board {
        Mark mark;
        Handle<UIObjectTutorial_focusBoard> view;
        bool isAsked = true; ///< by the step that begins
    };

    void execute(const TalkCommand&) override;
    void StepStart() override;
    void StepComplete() override;
    void UIUpdate() override;
    void UIButtonClicked(UIButton&) override;

    Routine awaitPhase(std::string phase);
    Routine leaveBattle();
    void allowInput(const TalkCommand&);
    Routine awaitInput(bool aims);
    void mark(Mark);
    void place(const Board&);

    Handle<Object> _fukidashiObject;
    std::vector<Board> _focusBoardList;
    int _fukidashiTipsID = 0;
};
COMPONENT(UIPageTutorial_BattleTalk)

namespace {

using Page = UIPageTutorial_BattleTalk;
using MODE = BattleInput::BATTLE_INPUT_MODE;

BattleInput& script() { return AppTutorialManager::Instance()->Input(); }
bool isChoosing() { return MGManager::Battle().PhaseManager.NowPhase() == MGDef::PHASE::INPUT; }
bool isFinished() { return MGManager::Battle().PhaseManager.IsBattleFinished(); }

/// Is the move possible that the script waits for?
bool canMove() {
    const int from = script().movePlayerChrPanelID, to = script().movePlayerTargetPanelID;
    auto& stage = MGManager::StageInfo();
    return stage.getCharaID(from, false) != -1 && stage.onMovePanelCheck(from, to, false);
}

/// False when there is no battle at all.
Task<bool> battleIsReady() {
    co_await until([] { return !MGManager::Instance() || MGManager::InitEnd(); });
    co_return MGManager::InitEnd();
}

} // namespace

void Page::execute(const TalkCommand& command) {
    const std::string& keyword = command.keyword();
    if (keyword == "phase_wait")
        holdStep(awaitPhase(command.text(1)));
    else if (keyword == "input_wait")
        allowInput(command);
    else if (keyword == "focus_board")
        mark(
            {command.text(1).find('E') != std::string::npos, command.whole(2), command.has(3) ? command.whole(3) : -1});
    else if (keyword == "set_enemy_move")
        script().setBattleEnemyInput(command.whole(1), command.whole(2));
    else if (keyword == "set_item")
        MGManager::StageInfo().DropFieldItem(command.whole(2), command.whole(3), command.text(1) == "E");
    else if (keyword == "panel_fill") {
        Panels painted;
        for (int panel = 0; panel < 8; ++panel) painted.add(panel);
        MGManager::StageInfo().updateFieldRideEvenOnceFlg(painted, {}, false);
    } else if (keyword == "show_tips") {
        _fukidashiTipsID = command.whole(1);
        _fukidashiObject->setActive(true);
    } else if (keyword == "mascot_action") {
        if (const std::string& mood = command.text(1); mood == "GOOD" || mood == "DAMAGE")
            MGManager::Battle().View().setMiniCharaStatus(false,
                                                          mood == "GOOD" ? MASCOT_STATUS::GOOD : MASCOT_STATUS::DAMAGE);
    } else
        UIPageTalk_AppTalk::execute(command);
}

// ---- waiting for the battle

Routine Page::awaitPhase(std::string phase) {
    if (!co_await battleIsReady()) co_return;
    if (phase == "input") co_await until([] { return isChoosing() || isFinished(); });
    if (phase != "battleend") co_return;
    co_await until([] { return isFinished() || isChoosing(); });
    if (!isFinished()) co_await leaveBattle();
}

/// The battle isn't where its script is, and takes no other move.
Routine Page::leaveBattle() { co_await AppTutorialManager::Instance()->LeadOn(*ContentRoot); }

void Page::allowInput(const TalkCommand& command) {
    const std::string& kind = command.text(1);
    const bool aims = kind == "crossfire" || kind == "hunt";
    if (aims) {
        script().setBattleCrossfireInput(command.whole(2));
        script().setBattleInputMode(kind == "hunt" ? MODE::CAPTURE : MODE::CROSSFIRE);
    } else if (kind == "unitmove") {
        script().setBattlePlayerInput(command.whole(2), command.whole(3));
        script().setBattleInputMode(MODE::UNIT_MOVE);
    }
    holdStep(awaitInput(aims));
}

Routine Page::awaitInput(bool aims) {
    struct End { // also when the page goes: the next battle is to wait for its own talk
        ~End() {
            if (AppTutorialManager::Instance()) script().setBattleInputMode(MODE::NONE);
        }
    } end;
    if (!co_await battleIsReady()) co_return;
    if (isChoosing() && !aims && !canMove()) co_await leaveBattle();
    if (aims) MGManager::Battle().View().setMotion(MGDef::FIELD_MOTION::ENEMY_SELECT_IN);
    co_await until([] { return !isChoosing(); });
    if (aims) MGManager::Battle().View().setMotion(MGDef::FIELD_MOTION::ENEMY_SELECT_OUT);
}

// ---- marks

void Page::mark(Mark wanted) {
    if (wanted.panel < 0 || wanted.panel > 8 || wanted.to > 8) throw TalkException("focus_board names no panel");
    if (auto same = std::ranges::find(_focusBoardList, wanted, &Board::mark); same != _focusBoardList.end())
        same->isAsked = true;
    else
        place(_focusBoardList.emplace_back(wanted, makeBoard()));
}

void Page::place(const Board& board) {
    const auto stage = MGManager::InitEnd() ? MGManager::Stage() : nullptr;
    if (!stage) return;
    const auto [isEnemy, panel, to] = board.mark;
    auto seenAt = [&](int index) {
        return stage->camera().toPage(stage->panelAt({index, isEnemy}).object()->worldPosition());
    };
    board.view->Setup(isEnemy, seenAt(panel), to < 0 ? std::nullopt : std::optional(seenAt(to) - seenAt(panel)));
}

void Page::UIUpdate() {
    UIPageTalk_AppTalk::UIUpdate();
    for (auto& board : _focusBoardList) place(board); // the camera leans over the opponent's field
}

void Page::StepStart() {
    std::erase_if(_focusBoardList, [](Board& board) {
        if (!board.isAsked) board.view->object()->destroy();
        return !board.isAsked;
    });
    for (auto& board : _focusBoardList) board.isAsked = false;
    UIPageTalk_AppTalk::StepStart();
}

void Page::StepComplete() {
    _fukidashiObject->setActive(false);
    UIPageTalk_AppTalk::StepComplete();
}

// ---- the cards behind the bubble

void Page::UIButtonClicked(UIButton& button) {
    UIPageTalk_AppTalk::UIButtonClicked(button);
    if (button.name() != "btFukidasi") return;
    using Tips = UIPageTutorial_TipsDisp_Sender;
    const auto mode = _fukidashiTipsID == 3   ? Tips::MODE::TIPS_TUTORIAL_0020_03
                      : _fukidashiTipsID == 2 ? Tips::MODE::TIPS_TUTORIAL_0020_02
                                              : Tips::MODE::TIPS_TUTORIAL_0020_01;
    ContentRoot->PageOpen(Tips::RES_ID, {.stack = true, .sender = std::make_shared<Tips>(mode)});
}
