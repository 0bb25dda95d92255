#include "features/social/board/ui_page_message_dialog_show_detail.hpp"
#include "app/watch_battle.hpp"
#include "core/records/pvp.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/social/board/ui_object_favorite_view.hpp"
#include "features/social/board/ui_object_message_cell_label.hpp"
#include "features/social/doors/ui_page_message_dialog_write.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/question.hpp"
#include "resources/tweens/observable_tweener.hpp"
#include "ui/button_sounds.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/navigation/bars.hpp"

using Detail = UIPageMessageDialog_ShowDetail;

COMPONENT(UIPageMessageDialog_ShowDetail)

void Detail::describe(Describe<Detail> d) {
    using T = Detail;
    d.field("_ownerNameLabel", &T::_ownerNameLabel)
        .field("_destinationNameLabel", &T::_destinationNameLabel)
        .field("_toMarkObject", &T::_toMarkObject)
        .field("_recentlyMarkObject", &T::_recentlyMarkObject)
        .field("_messageLabel", &T::_messageLabel)
        .field("_favoriteView", &T::_favoriteView)
        .field("_followButton", &T::_followButton)
        .field("_deleteButton", &T::_deleteButton)
        .field("_blockButton", &T::_blockButton)
        .field("_reportButton", &T::_reportButton)
        .field("_replyButton", &T::_replyButton)
        .field("_menuRootWidget", &T::_menuRootWidget);
}

Routine Detail::UIInit() {
    _sender = NeedSenderObject<Sender>();
    _message = _sender->MessageInfo;

    _ownerNameLabel->setText(_message->OwnerName);
    _destinationNameLabel->setText(_message->DestinationName);
    _toMarkObject->setActive(!_message->DestinationName.empty());
    _recentlyMarkObject->setActive(_message->IsRecently);
    _favoriteView->Follow(*_message);
    // A replay leads away: where the bars are hidden, from a quest, a deck or a stage that would be lost.
    _messageLabel->SetMessage(_message->MessageText, AppGNaviStaticParam::Instance()->NowDrawMode() != Bars::HIDE);
    _messageLabel->replayChosen.subscribe(this, [this](int battleID) {
        if (IsTouchEnable()) run(TransitionWatching(battleID));
    });

    _replyButton->setEnabled(!_message->IsMyComment);
    _deleteButton->setEnabled(_message->IsCanDelete);
    const auto showRelation = [this] {
        _followButton->setEnabled(_message->IsCanFollow());
        _blockButton->setEnabled(_message->owner->IsCanBlock.get());
    };
    _message->owner->FollowStatus.subscribe(this, showRelation);
    _message->owner->IsCanBlock.subscribe(this, showRelation);
    _message->IsCanReport.subscribe(this, [this](bool can) { _reportButton->setEnabled(can); });
    co_return;
}

void Detail::UIButtonClicked(UIButton& button) {
    const std::string& name = button.name();
    playButtonSound(button, {.selecting = {"FavoriteButton"}});
    if (name == "CloseButton") Close();
    if (name == "FavoriteButton") run(_message->SwitchFovorite());
    if (name == "ReplyButton") reply();
    if (name == "MenuButton") _menuMotion.anew()->run(moveMenu(!_isOpenMenu));
    if (name == "FollowButton") run(_message->FollowOwner(this));
    if (name == "BlockButton") run(block());
    if (name == "ReportButton") run(report());
    if (name == "DeleteButton") run(remove());
}

Routine Detail::moveMenu(bool opens) {
    _isOpenMenu = opens;
    const Handle menu = _menuRootWidget->object();
    menu->setActive(true);
    co_await ObservableTweener::FloatTweener(menu->scale().x, opens ? 1 : 0, 0.5f,
                                             ObservableTweener::EaseType::easeInOutBack)
        .tap([=, this](float grown) {
            const float scale = std::max(grown, 0.f); // the curve swings below nothing
            menu->setScale({scale, scale, 1});
            _menuRootWidget->setAlpha(std::min(scale, 1.f));
        });
    menu->setActive(opens);
}

Routine Detail::block() {
    if (!co_await question(this, WORD_LIST::MESSAGE_UI_BLOCK_MESSAGE, WORD_LIST::MESSAGE_UI_BLOCK_TITLE,
                           WORD_LIST::ANSWER_YES, WORD_LIST::ANSWER_CANCEL))
        co_return;
    if (co_await _message->BlockOwner(this)) _sender->IsAuthorBlocked = true;
}

Routine Detail::report() {
    if (co_await question(this, WORD_LIST::MESSAGE_UI_REPORT_MESSAGE, WORD_LIST::MESSAGE_UI_REPORT_TITLE,
                          WORD_LIST::ANSWER_YES, WORD_LIST::ANSWER_CANCEL))
        co_await _message->ReportMessage(this);
}

Routine Detail::remove() {
    if (!co_await _message->DeleteMessage(this)) co_return;
    _sender->IsDeleted = true;
    Close();
}

void Detail::reply() {
    auto reply = std::make_shared<UIPageMessageDialog_Write_Sender>();
    reply->MessageTargetInfo = {MessageTargetCodeDiv::User, _message->OwnerID, _message->OwnerName};
    openWriteDialog(*ContentRoot, reply);
}

Routine Detail::TransitionWatching(int battleID) {
    const auto found = co_await loadResult<API_pvp_getBattleList::result>(
        {{"list_type", API_pvp_getBattleList::ListType::None}, {"battle_id", battleID}});
    if (!found) co_return;
    if (found->battleList.empty())
        co_await notice(this, WORD_LIST::WATCHING_UI_NOT_REPLAY_TITLE, WORD_LIST::WATCHING_UI_NOT_REPLAY_MESSAGE);
    else if (found->battleList[0]->ENABLE_VIEW <= 0)
        co_await notice(this, WORD_LIST::WATCHING_UI_EXPIRED_REPLAY_TITLE,
                        WORD_LIST::WATCHING_UI_EXPIRED_REPLAY_MESSAGE);
    else if (co_await question(this, WORD_LIST::MESSAGE_UI_WATCHING_MESSAGE, WORD_LIST::MYPAGE_UI_WATCHING_TITLE,
                               WORD_LIST::ANSWER_YES, WORD_LIST::ANSWER_NO))
        co_await watchLinkedBattle(battleID);
}
