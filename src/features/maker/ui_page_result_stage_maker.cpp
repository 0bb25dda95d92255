/*
 * Shows how a battle on a made stage ended and offers the next step. UIInit takes the result from
 * the sender and opens one of three views: the war's, the author's test, or play. The same
 * questions, isWar, isTest and isMyStage, later decide what the next button does and to which list
 * it returns. The marks for good and favourite live in _resultData, are changed there once the
 * server accepts, and are drawn from it by showMarks. Nearly everything reads _resultData, so
 * UIInit must have set it first.
 */
#include "core/records/follow.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/maker/dialogs/ui_page_stage_maker_image_dialog.hpp"
#include "features/maker/stage_actions.hpp"
#include "features/maker/wizard/ui_page_stage_maker_create_base.hpp"
#include "features/social/doors/ui_page_message_dialog_message_view_bbs.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/calls/unusable_answer.hpp"
#include "pages/question.hpp"
#include "pages/seen_mark.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "ui/screens.hpp"
#include "ui/ui_screen_result.hpp"
#include "views/users/follow.hpp"
#include "views/users/ui_object_mirvek_cell.hpp"

/// What follows a battle on a made stage: its author publishes it or tries again, another player says what he thought
/// of it, and a dojo's challenger sees what he has taken. The result's sky lies beneath it.
class UIPageResult_StageMaker : public UIPageStageMaker_Base {
public:
    static void describe(Describe<UIPageResult_StageMaker> d) {
        using Self = UIPageResult_StageMaker;
        d.field("_winView", &Self::_winView)
            .field("_loseView", &Self::_loseView)
            .field("_myStageView", &Self::_myStageView)
            .field("_othersStageView", &Self::_othersStageView)
            .field("_warView", &Self::_warView)
            .field("_stageIDLabel", &Self::_stageIDLabel)
            .field("_myStageNextButtonLabel", &Self::_myStageNextButtonLabel)
            .field("_freeText", &Self::_freeText)
            .field("_warPointLabel", &Self::_warPointLabel)
            .field("_mirvekCell", &Self::_mirvekCell)
            .field("_goodButton", &Self::_goodButton)
            .field("_favoritButton", &Self::_favoritButton);
    }

protected:
    Routine UIInit() override {
        _sender = NeedSenderObject<UIScreenResult::Sender>();
        // Called for its effect alone: changes up to now count as seen, and the first idle check
        // doesn't fetch the author for them.
        _relations.HasNew(*ContentRoot);
        _resultData = _sender->_stageMakerResultData;
        // What follows reads the result unchecked, as do the handlers of the buttons.
        if (!_resultData) throw std::runtime_error("the battle on a stage has no result");

        (_sender->isWin ? _winView : _loseView)->setActive(true);
        _stageIDLabel->setText(isWar()
                                   ? formatText(WORD_LIST::STAGE_MAKER_WAR_RESULT_ID_FORMAT, _resultData->warStageId)
                                   : formatText(WORD_LIST::STAGE_MAKER_STAGE_ID_FORMAT, code()));
        // Outside the war a code of 0 names no stage, so the label is emptied and the answer
        // reported as unusable. The comma puts both calls under the condition.
        if (!isWar() && !code()) _stageIDLabel->setText(""), unusable_answer::tell();
        if (isWar())
            showWar();
        else if (isTest())
            showTest();
        else
            showPlay();
        // Nothing is awaited above; this is what makes the function a coroutine.
        co_return;
    }

    void UIInitEnd() override {
        TQAudioManager::Play(_sender->isWin ? "RES_ID_BGM_Result_Win_Loop" : "RES_ID_BGM_Result_Loss");
    }

    bool OnStateIdle_OtherPageOpenCheck() override {
        // HasNew stands first, so a change counts as seen even while the author's cell is hidden.
        if (_relations.HasNew(*ContentRoot) && _mirvekCell->object()->activeInTree()) run(renewAuthor());
        return UIPageStageMaker_Base::OnStateIdle_OtherPageOpenCheck();
    }

    // Tests _resultData first, since mayPublish would read from it. A won test doesn't lead on by
    // itself: whether to publish is left to the player.
    bool leadsOn() const override { return _resultData && !mayPublish() && !_hasResumed; }
    void GNaviSetting() override {} // the battle's: no bars
    void UIButtonClicked(UIButton& button) override {
        const std::string& name = button.name();
        if (name == "ToNextButton") run(goOn());
        if (name == "ToSaveButton") backToList();
        if (name == "ToEditButton") run(edit());
        if (name == "ToGoodButton") run(toggleGood());
        if (name == "ToFavoriteButton") run(toggleFavorite());
        if (name == "FollowButton") run(toggleFollow());
        if (name == "ToMessageButton")
            openBoard(*ContentRoot, {MessageTargetCodeDiv::StageMaker, code(), _sender->title});
    }

private:
    int code() const { return _resultData->stage_code; }
    bool isWar() const { return _resultData->warStageId > 0; }
    bool isTest() const { return !isWar() && _resultData->pageDiv == API_maker_endGame::Create; }
    /// Then that is what the large button does.
    bool mayPublish() const { return isTest() && _sender->isWin; }
    bool isMyStage() const { return _resultData->stageOwnerFlg > 0; }

    void showWar() {
        _warView->setActive(true);
        // Without points won the label keeps the text it has.
        if (_sender->isWin && _resultData->robWarPoint > 0)
            _warPointLabel->setText(
                formatText(WORD_LIST::STAGE_MAKER_WAR_RESULT_GET_POINT_FORMAT, _resultData->robWarPoint));
    }

    void showTest() {
        _myStageView->setActive(true);
        // Has to agree with goOn, where a won test is published and a lost one is played again.
        _myStageNextButtonLabel->setText(_sender->isWin ? WORD_LIST::STAGE_MAKER_RELEASE : WORD_LIST::CHALLENGE_AGAIN);
        _freeText->setText(_sender->isWin ? WORD_LIST::STAGE_MAKER_RESULT_TEXT_MYSTAGE_WIN
                                          : WORD_LIST::STAGE_MAKER_RESULT_TEXT_MYSTAGE_LOSE);
    }

    void showPlay() {
        _othersStageView->setActive(true);
        showMarks();
        // On his own stage, or when the result names no user, the cell is hidden. renewAuthor
        // relies on that, as it reads the cell's user.
        const bool hasAuthor = !isMyStage() && _resultData->battleUserInfo;
        _mirvekCell->object()->setActive(hasAuthor);
        if (hasAuthor) showAuthor(*_resultData->battleUserInfo);
    }

    void showAuthor(const API_common::userInfo& author) {
        _mirvekCell->UserInfo(MirvekInfoMapper::ToMirvekInfo(author));
        // Read from _resultData at each call, so whoever changes the limit must do so before
        // calling showAuthor.
        _mirvekCell->IsMaxFollow(_resultData->isMaxFollow == 1);
        _mirvekCell->SetDeshiBattleUI();
    }

    /// He has followed somebody on the stage's board.
    Routine renewAuthor() {
        const int author = _mirvekCell->UserInfo()->UserID;
        const auto found = co_await refreshed<API_follow_search::result>({{"search_uid", author}});
        // If nobody is found, the cell keeps what it shows.
        if (found && !found->userList.empty()) showAuthor(*found->userList[0]);
    }

    void showMarks() {
        _goodButton->setNormalSprite(_resultData->goodFlg ? "StageMakerScreen_btn_02_on" : "StageMakerScreen_btn_02");
        _favoritButton->setNormalSprite(_resultData->favoriteFlg ? "StageMakerScreen_btn_01_on"
                                                                 : "StageMakerScreen_btn_01");
    }

    // A won test is published. A lost test starts again without a question, a lost play only after
    // a yes. A won play, a no, and a war whether won or lost go back to the list.
    Routine goOn() {
        if (mayPublish()) co_return co_await publish();
        // Wars are left out here, so the replay below can pass false for isMakersWar.
        const bool mayRetry = !_sender->isWin && !isWar();
        if (isTest() ||
            (mayRetry && co_await question(this, WORD_LIST::STAGE_MAKER_CHALLENGE_AGAIN_MESSAGE,
                                           WORD_LIST::CHALLENGE_AGAIN, WORD_LIST::ANSWER_YES, WORD_LIST::ANSWER_NO)))
            TQUISystemManager::setScreenChange(UIPageCharacterSelect_Sender::SCREEN,
                                               {.sender = enterStage(code(), false, MAKER::TOP)});
        else
            backToList();
    }

    Routine publish() {
        // After a refusal the page stays, and he can press again.
        if (!co_await publishStage(this, code())) co_return;
        co_await UIPageStageMaker_ImageDialog::tellPublished(this, code(), _sender->title, false);
        backToList();
    }

    void backToList() {
        // The war is asked first: a dojo leads back to the war even if the stage is his own.
        const char* list = isWar() ? MAKER::WAR_TOP : isMyStage() ? MAKER::MY_STAGE_TOP : MAKER::PLAY_TOP;
        TQUISystemManager::setScreenChange(SCREEN_LIST::STAGE_MAKER, {.subPage = list});
    }

    Routine edit() {
        // Only a win is asked about, as editing then gives up the offer to publish. After a loss
        // the wizard opens at once.
        if (_sender->isWin &&
            !co_await question(this, WORD_LIST::STAGE_MAKER_EDIT_CONFIRMATION, WORD_LIST::CONFIRMATION_TITLE,
                               WORD_LIST::ANSWER_YES, WORD_LIST::ANSWER_NO))
            co_return;
        TQUISystemManager::setScreenChange(
            SCREEN_LIST::STAGE_MAKER,
            {.subPage = MAKER::CREATE_FIELD, .sender = UIPageStageMaker_CreateBase::Sender::forStage(code())});
    }

    Routine toggleGood() {
        const bool isGood = !_resultData->goodFlg;
        // The call for good uses the Add and Remove of API_maker_setFavorite, so a change to those
        // values reaches both toggles.
        const auto reply = co_await loadResult<API_maker_setGood::result>(
            {{"stage_code", code()},
             {"action_div", isGood ? API_maker_setFavorite::Add : API_maker_setFavorite::Remove}});
        if (co_await isAccepted(this, reply)) _resultData->goodFlg = isGood;
        // Runs after a refusal too, and then draws the old mark again.
        showMarks();
    }

    Routine toggleFavorite() {
        const bool isFavorite = !_resultData->favoriteFlg;
        // No dojo id is passed, so this marks the stage itself.
        if (co_await setFavorite(this, code(), isFavorite)) _resultData->favoriteFlg = isFavorite;
        showMarks();
    }

    Routine toggleFollow() {
        const auto author = _mirvekCell->UserInfo();
        const bool follows = !author->IsFollowed();
        // The callbacks capture only `this`. The function isn't a coroutine but returns the one
        // from changeFollow, so its locals are gone when they run later.
        auto done = [this](auto& now) {
            _resultData->isMaxFollow = 0; // he has just made room, or has had it
            showAuthor(now);
        };
        return changeFollow(this, {author->UserID, follows}, done, [this](auto& now) { showAuthor(now); });
    }

    Handle<Object> _winView, _loseView, _myStageView, _othersStageView, _warView;
    Handle<UILabel> _stageIDLabel, _myStageNextButtonLabel, _freeText, _warPointLabel;
    Handle<UIButton> _goodButton, _favoritButton;
    Handle<UIObjectMirvekCell> _mirvekCell;
    Ref<UIScreenResult::Sender> _sender;
    Ref<API_maker_endGame::result> _resultData;
    SeenMark<RelationChanged> _relations;
};

COMPONENT(UIPageResult_StageMaker)
