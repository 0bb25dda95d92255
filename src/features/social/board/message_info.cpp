/*
 * Turns the server's board records into messages and carries out what the player does with one:
 * like, follow, report, block or delete. Apart from the like, each action first checks whether it
 * is allowed. State is changed only after the server's answer, through reactive properties, so
 * that the cell and the dialog sharing the message both follow. Messages by one author share an
 * `Owner`, so a follow or block made on one of them holds for all of his in that list.
 */
#include "features/social/board/message_info.hpp"
#include "app/account_manager.hpp"
#include "core/records/bbs.hpp"
#include "core/records/blacklist.hpp"
#include "core/word_list.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/as_written.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "views/users/follow.hpp"

using FollowStatus = MirvekUserInfo::FollowStatus;

List<MessageInfo> MessageInfoMapper::ToMessageInfo(const List<API_common::BbsInfo>& records) {
    const int myID = AccountManager::Instance().getUserId();
    std::map<int, Ref<MessageInfo::Owner>> owners;
    List<MessageInfo> messages;
    for (auto& record : records) {
        // The index creates an empty entry for an author not met before, which is then filled from
        // this record. With authors 7, 9, 7, two owners are made, and the first and third message
        // share one. The map lasts for this call only, so two lists don't share owners.
        auto& owner = owners[record->USER_ID];
        if (!owner) {
            owner = std::make_shared<MessageInfo::Owner>();
            owner->FollowStatus = FollowStatus(record->FOLLOW_DIV);
            owner->IsCanBlock = record->ENABLE_BLOCK_FLG == 1;
        }
        MessageInfo& message = messages.add();
        message.MessageID = record->MESSAGE_ID;
        message.BbsType = record->BBS_TYPE;
        message.TargetCode = record->TARGET_CODE;
        message.DestinationName = inOneLine(record->TARGET_NAME);
        message.MessageText = record->BODY;
        message.OwnerID = record->USER_ID;
        message.OwnerName = inOneLine(record->USER_NAME);
        // Without an emblem the ID stays empty, instead of becoming a bare prefix that names no
        // picture.
        if (!record->EMBLEM_FILE_PATH.empty()) message.CenterEmbremResID = "RES_ID_I" + record->EMBLEM_FILE_PATH;
        message.owner = owner;
        message.IsRecently = record->RECENT_FLG == 1;
        message.IsCanDelete = record->ENABLE_DELETE_FLG == 1;
        message.IsMyComment = record->USER_ID == myID;
        message.FovoriteNum = record->GOOD_COUNT;
        message.IsFavorited = record->USER_GOOD_FLG == 1;
        message.IsCanReport = record->ENABLE_REPORT_FLG == 1;
    }
    return messages;
}

bool MessageInfo::IsCanFollow() const {
    const FollowStatus status = owner->FollowStatus;
    // A cleared `IsCanBlock` is taken to mean that the author is blocked. `BlockOwner` clears it,
    // so after a block he can't be followed from here either.
    const bool isBlocked = !owner->IsCanBlock.get();
    return !IsMyComment && !isBlocked && (status == FollowStatus::Other || status == FollowStatus::Follower);
}

Routine MessageInfo::SwitchFovorite() {
    // Asks for the opposite of the present state. What is shown afterwards is taken from the
    // answer, not from the request.
    const auto answer = co_await loadResult<API_bbs_goodMessage::result>(
        {{"bbs_type", BbsType}, {"msg_id", MessageID}, {"good_flg", int(!IsFavorited.get())}});
    if (!answer || answer->SuccessFlg != 1) co_return;
    const bool favorited = answer->USER_GOOD_FLG == 1;
    // The count moves only if the state really changes: 10 becomes 11 on a new like, but stays 10
    // if the answer repeats the old state. The comparison needs the old value, so `IsFavorited` is
    // set afterwards.
    if (favorited != IsFavorited.get()) FovoriteNum = FovoriteNum.get() + (favorited ? 1 : -1);
    IsFavorited = favorited;
}

Routine MessageInfo::FollowOwner(Handle<TQUIContentBase> page) {
    if (!IsCanFollow()) co_return;
    // The callback uses this message and the page's stack, so both must still exist when the
    // follow has gone through. The status is taken from the server's record, not assumed.
    co_await changeFollow(page, {OwnerID}, [=, this](auto& user) {
        owner->FollowStatus = FollowStatus(user.FOLLOW_DIV);
        page->ContentRoot->Stack().set(RelationChanged{});
    });
}

/// In the server's words, if it has any.
static Routine tellFailure(Handle<TQUIContentBase> page, Ref<API_common::errorInfo> error, const char* otherwise) {
    // Title and text are chosen by the same test, so the server's title never stands over the
    // local text.
    return notice(page, error ? error->errorTitle : WORD_LIST::NETWORK_ERROR_TITLE,
                  error ? error->errorMessage : otherwise);
}

Routine MessageInfo::ReportMessage(Handle<TQUIContentBase> page) {
    if (!IsCanReport.get()) co_return;
    const auto answer =
        co_await loadResult<API_bbs_reportMessage::result>({{"bbs_type", BbsType}, {"msg_id", MessageID}});
    if (!answer) co_return;
    if (answer->SuccessFlg != 1)
        co_return co_await tellFailure(page, answer->ErrorInfo, WORD_LIST::MESSAGE_UI_REPORT_FAILURE);
    // Cleared so that the same message can't be reported again; the check at the top then ends the
    // routine.
    IsCanReport = false;
    co_await notice(page, WORD_LIST::MESSAGE_UI_REPORT,
                    WORD_LIST::MESSAGE_UI_REPORT_RESULT + asWritten(inOneLine(MessageText)));
}

Task<bool> MessageInfo::BlockOwner(Handle<TQUIContentBase> page) {
    if (!owner->IsCanBlock.get()) co_return false;
    const auto answer = co_await loadResult<API_blacklist_setList::result>({{"target_uid", OwnerID}, {"del_flg", 0}});
    if (!answer) co_return false;
    if (answer->SuccessFlg != 1) {
        co_await notice(page, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::MESSAGE_UI_BLOCK_FAILURE);
        co_return false;
    }
    // Cleared before the notice is awaited, so the author's other messages show the change while
    // the notice is still open.
    owner->IsCanBlock = false;
    page->ContentRoot->Stack().set(RelationChanged{});
    co_await notice(page, WORD_LIST::MESSAGE_UI_BLOCK,
                    formatText(WORD_LIST::MESSAGE_UI_BLOCK_RESULT, asWritten(OwnerName)));
    co_return true;
}

// Returns true once the server has deleted the message. Nothing changes in the message itself, so
// taking it out of a list is left to the caller.
Task<bool> MessageInfo::DeleteMessage(Handle<TQUIContentBase> page) {
    if (!IsCanDelete) co_return false;
    // Deleting goes through the call that also sends messages, with the message's own board and
    // `delete_msg_id` as its fields.
    const auto answer = co_await loadResult<API_bbs_sendMessage::result>(
        {{"bbs_type", BbsType}, {"target_cd", TargetCode}, {"delete_msg_id", MessageID}});
    if (!answer) co_return false;
    if (answer->SuccessFlg == 1) co_return true;
    co_await tellFailure(page, answer->ErrorInfo, WORD_LIST::MESSAGE_UI_DELETE_FAILURE);
    co_return false;
}
