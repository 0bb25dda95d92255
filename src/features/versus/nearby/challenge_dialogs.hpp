#pragma once
#include "core/widgets.hpp"
#include "features/versus/doors/ui_page_free_battle_near_user_list.hpp"
#include "features/versus/nearby/ui_object_free_battle_player_cell.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Either side of a challenge nearby, with the time that is left for it. It has one outcome: matched, and the battle's
/// entry is saved; or not, and the player is out of the pool. The first thing that decides it stops the clock.
class ChallengeDialog : public UIAnimatorPageAppBase {
public:
    struct Sender : SenderBase {
        Ref<UIPageFreeBattle_NearUserList_Sender> Terms;
        Ref<FreeBattleUserInfo> Opponent;
        int BattleID = 0;       ///< the challenger's room
        bool IsMatched = false; ///< the dialog's answer
    };
    static void describe(Describe<ChallengeDialog>);

protected:
    void startCountdown();
    /// Ends the waiting. Only the first one counts.
    void decide(Routine outcome);
    Routine withdraw();
    virtual Routine runOut() { return withdraw(); }
    void StartGame(bool isOwner);

    Ref<Sender> _sender;
    Scope _waiting{this};

private:
    Routine countDown();

    Handle<UILabel> _remainTimeLabel;
    bool _isDecided = false;
};

/// Opens a room for one opponent, and waits for his answer.
class UIPageFreeBattle_ChallengerDialog : public ChallengeDialog {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGEFREEBATTLE_CHALLENGERDIALOG";
    static void describe(Describe<UIPageFreeBattle_ChallengerDialog> d) { d.base<ChallengeDialog>(); }

private:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

    Routine waitForAnswer();
    Routine conclude(bool hasJoined);
    /// `hisWish`: he wanted to, and reads why he can't.
    Routine cancel(bool hisWish);
    Routine runOut() override { return cancel(false); }
};

/// Shows who has challenged the player, who accepts or refuses.
class UIPageFreeBattle_ChallengeResponseDialog : public ChallengeDialog {
public:
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGEFREEBATTLE_CHALLENGERESPONSEDIALOG";
    static void describe(Describe<UIPageFreeBattle_ChallengeResponseDialog>);

private:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

    Routine accept();

    Handle<UIObject_FreeBattlePlayerCell> _challengerCell;
};
