#pragma once
#include "app/start/application_quit_yes_no_dialog.hpp"
#include "battle/flow/competition_data.hpp"
#include "battle/view/placement/placement.hpp"
#include "core/widgets.hpp"
#include "ui/talk/tutorial_input.hpp"
#include "ui/ui_page_app_base.hpp"

class UICommonObject_CharacterThumbnail;

/// Before a battle: the player sees both decks, and drags his units to the panels and bench cells where they begin. It
/// fetches the battle that the stored entry names, tells the server the formation, in a versus battle waits for the
/// opponent's, and leads into the battle.
class UIPageElection : public UIPageAppBase, public TutorialInput, public IQuitLoss {
public:
    static void describe(Describe<UIPageElection>);

    /// Until he has let his hero and the second unit change places.
    Routine TutorialInputSequence() override;
    /// While he waits for his opponent's units the battle may begin without him.
    LOSS QuitLoss() const override { return _waitPanel->active() ? LOSS::DEFEAT : LOSS::NONE; }

protected:
    /// In a quest he may begin as his units stand. Elsewhere he sees only here whom he meets.
    bool leadsOn() const override { return _battleData && _battleData->BTType == BattleType::Quest; }
    Routine UIInit() override;
    void UIInitEnd() override;
    bool OnStateIdle_OtherPageOpenCheck() override;
    void UIButtonClicked(engine::UIButton&) override;
    void GNaviSetting() override;
    bool isTouchProtected() const override { return IsBusy() && !_isTutorialInput; }

private:
    using Cell = Handle<UICommonObject_CharacterThumbnail>;

    Routine fetchBattle();
    /// Are both sides there, and in the tutorial those whom its talk points at?
    bool canBegin() const;
    void showOwnUnits();
    void showOpponents();
    void showDetail(const Placement::Unit&);
    void showPlacement();

    void listenTo(int cell);
    void carry(int cell);
    void followFinger();
    void letGo();
    void drop(int from, int to);

    Routine countDown();
    void finish();
    Routine sendFormation();
    Routine GoToMainGame();

    std::vector<Cell> _playerUnitCellList; ///< as the placement counts them
    std::vector<Cell> _enemyUnitCellList;
    Cell _swipeUnitCell;
    std::vector<Handle<Object>> _electFloorHideObjectList, _impossibleList;
    Handle<UILabel> _electedUnitNumLabel, _timerLabel, _enemyUserNameLabel;
    Handle<Object> _hint, _lessonHint, _waitPanel;

    Ref<Competition_Data> _battleData;
    Placement _placement;
    int _carried = -1; ///< the cell whose unit this touch has taken up
    bool _isFinished = false, _isTutorialInput = false;
};
