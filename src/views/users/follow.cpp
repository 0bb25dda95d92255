/*
 * Sends a follow or its end to the server and reports the result. The handler that fits the answer
 * gets the user first, then a notice tells the player.
 */
#include "views/users/follow.hpp"
#include "core/records/follow.hpp"
#include "core/word_list.hpp"
#include "pages/calls/load_result.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

using enum API_follow_updateStatus::ERROR_CODE;

static const char* refusalText(int errorCode, bool follows) {
    switch (errorCode) {
    case ERROR_CODE_A_FOLLOW_OWNER_LIMIT: return WORD_LIST::MIRVEK_UI_MAX_FOLLOW;
    case ERROR_CODE_A_FOLLOW_OPPONENT_LIMIT: return WORD_LIST::MIRVEK_UI_MAX_FOLLOWER;
    case ERROR_CODE_A_FOLLOW_UPDATED: return WORD_LIST::MIRVEK_UI_FOLLOWED;
    // Other codes say only that it failed, so the text goes by what was tried.
    default: return follows ? WORD_LIST::MIRVEK_UI_FAILURE_FOLLOW : WORD_LIST::MIRVEK_UI_FOLLOW_CANCELLATION_ERROR;
    }
}

Routine changeFollow(Handle<TQUIContentBase> page, FollowChange change, UserHandler done, UserHandler refused) {
    APIParameters fields{{"status", int(change.follows)}, {"target_user_id", change.userID}, {"get_user_info", 1}};
    // Sent only when there is one: at 0 the field is left out.
    if (change.mascotID > 0) fields["mascot_id"] = std::to_string(change.mascotID);
    const auto answer = co_await loadResult<API_follow_updateStatus::result>(fields);
    // Without an answer neither handler is called and no notice is shown from here.
    if (!answer) co_return;
    // Either handler may be empty, and the answer may lack the user; the notice below comes all
    // the same.
    if (auto& hears = answer->errorCode ? refused : done; hears && answer->targetUserInfo)
        hears(*answer->targetUserInfo);
    if (answer->errorCode != 0)
        co_return co_await notice(page, WORD_LIST::NETWORK_ERROR_TITLE, refusalText(answer->errorCode, change.follows));
    co_await notice(page, WORD_LIST::MESSAGE_UI_SEND_COMPLETE,
                    change.follows ? WORD_LIST::MIRVEK_UI_FOLLOW_COMPLETE : WORD_LIST::MIRVEK_UI_FOLLOW_CANCELLATION);
}
