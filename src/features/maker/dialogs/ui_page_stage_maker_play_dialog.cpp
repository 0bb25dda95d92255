#include "features/maker/dialogs/ui_page_stage_maker_play_dialog.hpp"
#include "core/records/gym.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/maker/dialogs/ui_page_stage_maker_image_dialog.hpp"
#include "features/maker/dialogs/ui_page_stage_maker_send_challenge_dialog.hpp"
#include "features/maker/stage_actions.hpp"
#include "features/maker/wizard/ui_page_stage_maker_create_base.hpp"
#include "features/social/doors/ui_page_message_dialog_message_view_bbs.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/question.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/refusal_notice.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/dialogs/ui_page_common_yes_no_dialog.hpp"
#include "ui/navigation/bars.hpp"
#include "views/units/character_thumbnail_info.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/ui_common_object_character_thumbnail.hpp"

COMPONENT(UIPageStageMaker_PlayDialog)

using Dialog = UIPageStageMaker_PlayDialog;
using Thumbnail = UICommonObject_CharacterThumbnail;

static Task<bool> confirms(Handle<TQUIContentBase> page, std::string message) {
    return question(page, std::move(message), WORD_LIST::CONFIRMATION_TITLE, WORD_LIST::ANSWER_YES,
                    WORD_LIST::ANSWER_NO);
}

void Dialog::describe(Describe<Dialog> d) {
    d.field("_titleLabel", &Dialog::_titleLabel)
        .field("_stageIdLabel", &Dialog::_stageIdLabel)
        .field("_statusLabel", &Dialog::_statusLabel)
        .field("_startButtonLabel", &Dialog::_startButtonLabel)
        .field("_warPointLabel", &Dialog::_warPointLabel)
        .field("_trunLimitLabel", &Dialog::_trunLimitLabel)
        .field("_releaseButton", &Dialog::_releaseButton)
        .field("_startButton", &Dialog::_startButton)
        .field("_shareButton", &Dialog::_shareButton)
        .field("_turnLimitSprite", &Dialog::_turnLimitSprite)
        .field("_crossFireSprite", &Dialog::_crossFireSprite)
        .field("_attributeSprite", &Dialog::_attributeSprite)
        .field("_screen1", &Dialog::_screen1)
        .field("_screen2", &Dialog::_screen2)
        .field("_content", &Dialog::_content)
        .field("_setWarButtonObject", &Dialog::_setWarButtonObject)
        .field("_goal", &Dialog::_goal)
        .field("_playView", &Dialog::_playView)
        .field("_releaseView", &Dialog::_releaseView)
        .field("_stockView", &Dialog::_stockView)
        .field("_warView", &Dialog::_warView);
}

// ---- what it shows

Routine Dialog::UIInit() {
    _sender = NeedSenderObject<Sender>();
    const auto reply = co_await loadResult<API_maker_getStageInfo::result>(
        {{_sender->IsMakersWar ? "war_stage_id" : "stage_code", _sender->StageId}});
    if (reply && !reply->errorCode) _stageInfo = reply->stageInfo;
    _content->setActive(bool(_stageInfo));
    if (!_stageInfo) co_return;

    _titleLabel->setText(_stageInfo->TITLE);
    _stageIdLabel->setText(formatText(WORD_LIST::STAGE_MAKER_STAGE_ID_FORMAT, _stageInfo->STAGE_CODE));
    _startButton->setEnabled(_stageInfo->makerswarChallengeable > 0);
    _currentMakerswarStageCode = reply->currentMakerswarStageCode;
    const auto list = _sender->CurrentListType;
    const bool maySetDojo = reply->canSetMakerswarFlg > 0 && _stageInfo->STATUS != NO_CLEAR &&
                            (list == StageListType::RELEASE || list == StageListType::STOCK);
    _setWarButtonObject->setActive(maySetDojo);
    _goal->setActive(!maySetDojo);
    showUnits();
    showRules();
    showMode();
}

void Dialog::OnShowEnd() {
    if (!_stageInfo) run(tellGone());
}

Routine Dialog::tellGone() {
    co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::MYPAGE_UI_STATE_SELECT_ERROR);
    markUpdate();
    Close();
}

void Dialog::showUnits() {
    const auto row = _screen1->all<Thumbnail>(), field = _screen2->all<Thumbnail>();
    auto show = [](auto& slots, int place, const API_common::charaInfo& unit) {
        if (place < 0 || place >= int(slots.size())) return;
        slots[place]->CharacterInfo(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(unit));
        slots[place]->object()->setActive(true);
    };
    for (int next = 0; auto& entry : _stageInfo->enemyDeckList) {
        if (!entry->charaInfo) continue;
        show(row, next++, *entry->charaInfo);
        if (_sender->IsMakersWar) show(field, entry->POSITION_CODE, *entry->charaInfo);
    }
}

/// A rule that doesn't hold is pale, with its words.
void Dialog::showRules() {
    auto show = [](UIWidget& rule, bool holds) { rule.setAlpha(holds ? 1 : 0.3f); };
    const int turns = _stageInfo->LIMIT_TURN;
    if (turns > 0) _trunLimitLabel->setText(std::to_string(turns) + WORD_LIST::STAGE_MAKER_STAGE_WITHIN_TURN);
    show(*_turnLimitSprite, turns > 0);
    show(*_crossFireSprite, _stageInfo->FIELD_EFFECT_DIV == CROSSFIRE_TWICE);
    show(*_attributeSprite, _stageInfo->FIELD_EFFECT_DIV == ATTRIBUTE_TWICE);
}

void Dialog::showMode() {
    if (_sender->IsMakersWar) {
        _warView->setActive(true);
        _warPointLabel->setText(warPointText(*_stageInfo, _sender->IsMyGymStage));
        _stageIdLabel->setText(formatText(WORD_LIST::STAGE_MAKER_WAR_RESULT_ID_FORMAT, _stageInfo->WAR_STAGE_ID));
        _startButtonLabel->setText(_sender->IsMyGymStage ? WORD_LIST::STAGE_MAKER_WAR_MY_STAGE_BUTTON
                                                         : WORD_LIST::STAGE_MAKER_WAR_STAGE_BUTTON);
    } else if (_sender->CurrentListType == StageListType::RELEASE) {
        _releaseView->setActive(true);
        _statusLabel->setText(WORD_LIST::STAGE_MAKER_NOW_OPEN);
    } else if (_sender->CurrentListType == StageListType::STOCK) {
        const int status = _stageInfo->STATUS;
        _stockView->setActive(true);
        _shareButton->setEnabled(false);
        _releaseButton->setEnabled(status != NO_CLEAR);
        if (status == NO_CLEAR) _statusLabel->setText(WORD_LIST::STAGE_MAKER_NOT_CLEARED);
        if (status == RELEASE_WAIT) _statusLabel->setText(WORD_LIST::STAGE_MAKER_PENDING_WAIT);
        if (status == RELEASE_STOP) _statusLabel->setText(WORD_LIST::STAGE_MAKER_DISCONTINUATION);
    } else
        _playView->setActive(true);
}

void Dialog::GNaviSetting() { showBarsBackBelow(Bars::GENERAL); }

// ---- what can be done

void Dialog::UIButtonClicked(UIButton& button) {
    const std::string& name = button.name();
    const int code = _stageInfo->STAGE_CODE;
    if (name == "btback") Close();
    if (name == "btStart") run(chooseHero(this, enterStage(_sender->StageId, _sender->IsMakersWar, "")));
    if (name == "btMessageView") openBoard(*ContentRoot, {MessageTargetCodeDiv::StageMaker, code, _stageInfo->TITLE});
    if (name == "btEdit") run(edit());
    if (name == "btDelete") run(remove());
    if (name == "btRelease") run(publish());
    if (name == "btSetWar") run(setAsDojo());
    if (name == "btChange") switchView(button);
    if (name == "btShare")
        UIPageStageMaker_SendChallengeDialog::openDialog(*ContentRoot, code, _stageInfo->TITLE,
                                                         _sender->CurrentListType == StageListType::RELEASE);
    if (button.get<Thumbnail>()) openUnit(button);
}

void Dialog::switchView(UIButton& button) {
    const bool isArrangement = !_screen2->active();
    _screen1->setActive(!isArrangement);
    _screen2->setActive(isArrangement);
    button.setNormalSprite(isArrangement ? "StageMakerScreen_btn_08" : "StageMakerScreen_btn_07");
}

void Dialog::openUnit(const UIButton& button) {
    const int code = button.get<Thumbnail>()->CharacterInfo()->ItemCode;
    for (auto& entry : _stageInfo->enemyDeckList)
        if (entry->charaInfo && entry->charaInfo->ITEM_CODE == code)
            return (void)UIPageCommon_ServantDetail::openServantDetail_charaInfo(*ContentRoot, entry->charaInfo, {});
}

void Dialog::markUpdate() { ContentRoot->Stack().set(IS_UPDATE, true); }

Routine Dialog::edit() {
    const bool isCleared = _stageInfo->STATUS == RELEASE_WAIT || _stageInfo->STATUS == RELEASE_STOP;
    if (isCleared && !co_await confirms(this, WORD_LIST::STAGE_MAKER_EDIT_CONFIRMATION)) co_return;
    co_await leaveFor(this, MAKER::CREATE_FIELD, UIPageStageMaker_CreateBase::Sender::forStage(_sender->StageId));
}

Routine Dialog::remove() {
    if (!co_await confirms(this, WORD_LIST::STAGE_MAKER_DELETE_CONFIRMATION)) co_return;
    if (!co_await deleteStage(this, _sender->StageId)) co_return;
    markUpdate();
    Close();
}

Routine Dialog::publish() {
    if (!co_await confirms(this, WORD_LIST::STAGE_MAKER_RELEASE_CONFIRMATION)) co_return;
    if (!co_await publishStage(this, _sender->StageId)) co_return;
    markUpdate();
    co_await UIPageStageMaker_ImageDialog::tellPublished(this, _sender->StageId, _stageInfo->TITLE, true);
}

Routine Dialog::setAsDojo() {
    if (!co_await question(this, _currentMakerswarStageCode < 1 ? WORD_LIST::STAGE_MAKER_WAR_COPY_DIALOG_MESSAGE1
                                                                : WORD_LIST::STAGE_MAKER_WAR_COPY_DIALOG_MESSAGE2))
        co_return;
    const auto reply = co_await loadResult<API_gym_setWarStage::result>({{"stage_code", _sender->StageId}});
    if (!reply || co_await sentHome(this, reply->ErrorInfo)) co_return;
    // Not by `question`: with a late line he may still be tapping at the first one's "yes".
    if (co_await UIPageCommon_YesNoDialogAddSub::ask(this, WORD_LIST::CONFIRMATION_TITLE,
                                                     WORD_LIST::STAGE_MAKER_WAR_COPY_CONFIRMATION, ""))
        co_await deleteStage(this, _sender->StageId);
    co_await leaveFor(this, MAKER::WAR_TOP);
}
