/*
 * Runs the result page from the battle's report to the experience page. UIInit takes the report
 * from the sender, fills the fixed widgets, drops the sheets that cannot be set up and starts
 * showViews, which then runs on its own. The next button only raises a flag; nextPressed waits for
 * it, and where showViews stands decides whether the press skips a motion or leads on. The follow,
 * message and share buttons work from the same report, and are held back while a sheet is moving.
 */
#include "app/account_manager.hpp"
#include "app/greeting.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"
#include "engine/log.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/social/doors/ui_page_message_dialog_write.hpp"
#include "features/versus/result/result_views.hpp"
#include "pages/calls/unusable_answer.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/dialogs/ui_page_common_share_dialog.hpp"
#include "ui/picture.hpp"
#include "ui/ui_screen_result.hpp"
#include "views/units/experience/ui_page_common_get_exp.hpp"
#include "views/users/follow.hpp"
#include "views/users/ui_object_mirvek_cell.hpp"

/// Closes every versus battle, before the sky of the result's screen: the sheets of its kind pass one after the other,
/// over the opponent's card. The one button skips what moves, leads to the next sheet, and at last to the experience.
class UIPageResult_PvP : public UIPageAppBase {
public:
    using PvPDiv = API_pvp_endGame::PvPDiv;
    static void describe(Describe<UIPageResult_PvP>);

private:
    using Views = std::vector<Handle<PvPResultView>>;

    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void UIInitEnd() override;
    void UIButtonClicked(UIButton&) override;

    Views viewsOfThisBattle() const;
    void showOpponent(const API_common::userInfo&);
    void showReward();
    void allowSocialButtons(bool);
    Routine showViews(Views);
    Routine nextPressed(std::function<bool()> orElse = {});

    void follow();
    void writeMessage();
    void share();

    Handle<PvPResultView> _rankAndRatingView, _ratingView, _awordView, _winView, _loseView;
    Handle<UIObjectMirvekCell> _mirvekCell;
    Handle<Object> _winningStreakViewObject, _btnShare;
    Handle<UILabel> _winningStreakLabel, _replayIDLabel, _getItemCountLabel;
    Handle<UISprite> _getItemSprite;
    Handle<UIButton> _messageButton, _followButton;

    Ref<UIScreenResult::Sender> _sender;
    Ref<API_pvp_endGame::result> _report;
    // Raised by the button and lowered at the start of each wait in nextPressed, so a press made
    // between two waits is lost.
    bool _isNextPressed = false;
};
COMPONENT(UIPageResult_PvP)

using Page = UIPageResult_PvP;

void Page::describe(Describe<Page> d) {
    d.field("_rankAndRatingView", &Page::_rankAndRatingView)
        .field("_ratingView", &Page::_ratingView)
        .field("_awordView", &Page::_awordView)
        .field("_winView", &Page::_winView)
        .field("_loseView", &Page::_loseView)
        .field("_mirvekCell", &Page::_mirvekCell)
        .field("_winningStreakViewObject", &Page::_winningStreakViewObject)
        .field("_btnShare", &Page::_btnShare)
        .field("_winningStreakLabel", &Page::_winningStreakLabel)
        .field("_replayIDLabel", &Page::_replayIDLabel)
        .field("_getItemCountLabel", &Page::_getItemCountLabel)
        .field("_getItemSprite", &Page::_getItemSprite)
        .field("_messageButton", &Page::_messageButton)
        .field("_followButton", &Page::_followButton);
}

Routine Page::UIInit() {
    _sender = NeedSenderObject<UIScreenResult::Sender>();
    _report = _sender->endGameResultData;
    if (!_report) throw std::runtime_error("the battle has no report");

    // A single win is no streak: the view appears from 2 on.
    _winningStreakViewObject->setActive(_report->winningStreakNum > 1);
    _winningStreakLabel->setText(formatText(WORD_LIST::BATTLE_RESULT_WINNING_STREAK, _report->winningStreakNum));
    _replayIDLabel->setText(formatText(WORD_LIST::BATTLE_RESULT_REPLAY_ID, _report->replayId));
    // Shown only for a positive id, and not when displayDisabledDiv is 1.
    _replayIDLabel->object()->setActive(_report->replayId > 0 && _report->displayDisabledDiv != 1);
    if (_report->displayDisabledDiv == 1) _mirvekCell->SetDeshiBattleUI();
    _mirvekCell->object()->setActive(bool(_report->battleUserInfo));
    if (_report->battleUserInfo) showOpponent(*_report->battleUserInfo);
    showReward();

    Views views = viewsOfThisBattle();
    // The condition does the work as well: SetUp is called once on each sheet, and those that
    // return false leave the list. One line is logged however many are dropped.
    if (std::erase_if(views, [this](auto& view) { return !view->SetUp(*_report); }))
        engine::logError("UIPageResult_PvP: 必要な情報がセットされていません");
    // Told only when there is neither a sheet nor an opponent to show. The page goes on all the
    // same, and showViews waits for one press before the experience.
    if (views.empty() && !_report->battleUserInfo) unusable_answer::tell();
    // Not awaited, as it lasts until the player has pressed through all the sheets; UIInit has to
    // end before that.
    run(showViews(views));
    co_return;
}

// Needs the _sender that UIInit has stored.
void Page::UIInitEnd() {
    TQAudioManager::Play(_sender->isWin ? "RES_ID_BGM_Result_Win_Loop" : "RES_ID_BGM_Result_Loss");
}

// The order of the list is the order of showing. A pvpDiv not named here gives no sheets at all.
Page::Views Page::viewsOfThisBattle() const {
    switch (PvPDiv(_report->pvpDiv)) {
    case PvPDiv::OfficialGame: return {_rankAndRatingView, _awordView};
    case PvPDiv::Tournament: return {_ratingView, _awordView};
    case PvPDiv::FreeBattle: return {_sender->isWin ? _winView : _loseView};
    default: return {};
    }
}

// Also called after a change of following, to redraw the card with the new state.
void Page::showOpponent(const API_common::userInfo& user) {
    _mirvekCell->UserInfo(MirvekInfoMapper::ToMirvekInfo(user));
    allowSocialButtons(true);
}

// Without an item, a file path or a positive amount the widgets stay as the template has them.
void Page::showReward() {
    const auto& item = _report->nearbyBattleRewardItemInfo;
    if (!item || item->FILE_PATH.empty() || item->AMOUNT <= 0) return;
    showPicture(*_getItemSprite, itemIconResID(item->FILE_PATH));
    _getItemCountLabel->setText(formatText(WORD_LIST::GYM_UI_AWARD_ITEM_FORMAT, item->ITEM_NAME, item->AMOUNT));
}

/// Never with a disciple.
void Page::allowSocialButtons(bool allows) {
    // Share follows the caller's wish alone, before displayDisabledDiv is taken into account. With
    // `allows` true and a div of 1, share is on while follow and message are off.
    _btnShare->get<UIButton>()->setEnabled(allows);
    allows &= _report->displayDisabledDiv != 1;
    _mirvekCell->IsMaxFollow(_report->isMaxFollow == 1);
    // Only ever switches the button off. It comes after IsMaxFollow, so that a refusal has the
    // last word.
    if (!allows) _followButton->setEnabled(false);
    _messageButton->setEnabled(allows);
}

// ---- the sheets

Routine Page::nextPressed(std::function<bool()> orElse) {
    // Forgets earlier presses, so that each wait needs a press of its own.
    _isNextPressed = false;
    // Without `orElse` only a press ends the wait. The references stay valid because this
    // routine's frame lives as long as the wait.
    co_await until([&] { return _isNextPressed || (orElse && orElse()); });
}

// Takes the list by value, since UIInit, which built it, is over long before this routine ends.
Routine Page::showViews(Views views) {
    co_await whenFree(this);
    // With no sheets the page would otherwise move on at once; one press is asked for instead.
    if (views.empty()) co_await nextPressed();
    for (auto& view : views) {
        view->object()->setActive(true);
        // Awaited in full: a press during this motion neither shortens it nor counts later.
        co_await view->get<Tweener>()->PlayAndEndWait("Show");

        allowSocialButtons(false);
        // Runs beside the wait, which ends at a press or when the animation is over, whichever
        // comes first.
        engine::Running animation = run(view->Animate(this));
        co_await nextPressed([&] { return !animation; });
        // Stopping comes before Skip, or the animation could write over the final values. Skip
        // also follows an animation that ended by itself, and then only sets the end state again.
        animation.stop();
        view->Skip();
        allowSocialButtons(true);

        // A second press is needed to go on, so one that skipped the motion does not also lead
        // away. A sheet whose Animate returns at once, as after a free battle, comes straight to
        // this wait.
        co_await nextPressed();
        // Not awaited, so the old sheet leaves while the next one comes. The last sheet is not
        // hidden.
        if (view != views.back()) view->get<Tweener>()->Play("Hide");
    }
    auto experience = std::make_shared<UIPageCommon_GetExp::Sender>();
    experience->DispMode = UIPageCommon_GetExp::DISP_MODE::PVP;
    co_await whenFree(this);
    ContentRoot->PageOpen(UIPageCommon_GetExp::RES_ID, {.sender = experience});
}

// ---- buttons

void Page::UIButtonClicked(UIButton& button) {
    // Raises the flag only; its meaning depends on the wait that showViews is in.
    if (button.name() == "ToNextButton") _isNextPressed = true;
    if (button.name() == "FollowButton") follow();
    if (button.name() == "MessageButton") writeMessage();
    if (button.name() == "btnShare") share();
}

// Asks for the opposite of the present state, so the same button follows and unfollows.
void Page::follow() {
    const MirvekUserInfo& user = *_mirvekCell->UserInfo();
    auto done = [this](auto& changed) {
        // Must be cleared before showOpponent, which passes it on to the card through
        // allowSocialButtons. The other callback redraws the card and leaves it as it is.
        _report->isMaxFollow = 0; // he has just made room, or has had it
        showOpponent(changed);
    };
    run(changeFollow(this, {user.UserID, !user.IsFollowed(), _report->mascotId}, done,
                     [this](auto& now) { showOpponent(now); }));
}

void Page::writeMessage() {
    const MirvekUserInfo& user = *_mirvekCell->UserInfo();

    auto message = std::make_shared<UIPageMessageDialog_Write_Sender>();
    message->DefaultMessage = playersGreeting() + replayToken(_report->replayId);
    // A mascotId other than 0 means the message goes to that disciple; with 0 it goes to the user
    // on the card.
    message->MessageTargetInfo =
        _report->mascotId ? MessageTargetInfo{MessageTargetCodeDiv::Disciple, _report->mascotId, _report->mascotName}
                          : MessageTargetInfo{MessageTargetCodeDiv::User, user.UserID, user.UserName};
    message->IsPermissionTargetChange = false;
    message->BettleID = _sender->battleId;
    openWriteDialog(*ContentRoot, message);
}

void Page::share() {
    // Reports without award info are shared with a rating of 0.
    const int rating = _report->awardInfo ? _report->awardInfo->afterRating : 0;
    const std::string name = AccountManager::Instance().UserName.get().c_str(); // without the zeros that may pad it
    UIPageCommon_ShareDialog::openDialog(*ContentRoot, _btnShare,
                                         formatText(WORD_LIST::SHARE_MESSAGE_PVP_RESULT, name, _report->dalvoraName,
                                                    shortTenthsText(rating), _report->replayId));
}
