/*
 * Sends the requests that concern a single stage and prepares a battle on it. A request yields
 * true only for a reply without an error code. A refusal has been shown to the player by the time
 * false comes back, so callers just stop; a missing reply gives false without a notice from here.
 */
#include "features/maker/stage_actions.hpp"
#include "app/battle_entry.hpp"
#include "core/records/maker.hpp"
#include "core/tq_debug.hpp"
#include "core/word_list.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/dialogs/refusal_notice.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

void logErrorCode(int errorCode) { TQDebug::LogError("Error: ErrorCode" + std::to_string(errorCode)); }

Task<bool> hasNoError(Handle<TQUIContentBase> page, int errorCode) {
    if (errorCode == 0) co_return true;
    logErrorCode(errorCode);
    co_await refusalNotice(page);
    co_return false;
}

// Does more than build its result: it saves the battle's type in BattleEntry. Call it only when
// the choice of the hero really follows.
Ref<UIPageCharacterSelect_Sender> enterStage(int code, bool isMakersWar, std::string backPage) {
    BattleEntry::Save(std::make_shared<Competition_Data>(Competition_Data{.BTType = BattleType::StageMaker}));
    auto choice = std::make_shared<UIPageCharacterSelect_Sender>();
    choice->MapCode = code;
    choice->IsMakersWar = isMakersWar;
    choice->BackPage = std::move(backPage);
    return choice;
}

static Task<bool> setStageStatus(Handle<TQUIContentBase> page, int code, int action) {
    co_return co_await isAccepted(
        page, co_await loadResult<API_maker_setStageStatus::result>({{"stage_code", code}, {"action_div", action}}));
}

Task<bool> publishStage(Handle<TQUIContentBase> page, int code) {
    return setStageStatus(page, code, API_maker_setStageStatus::Publish);
}
Task<bool> deleteStage(Handle<TQUIContentBase> page, int code) {
    return setStageStatus(page, code, API_maker_setStageStatus::Delete);
}

Task<bool> setFavorite(Handle<TQUIContentBase> page, int code, bool isFavorite, int warStageId) {
    APIParameters fields{{"stage_code", code},
                         {"action_div", isFavorite ? API_maker_setFavorite::Add : API_maker_setFavorite::Remove}};
    // 0 stands for no dojo, and then the field is left out.
    if (warStageId) fields["war_stage_id"] = std::to_string(warStageId);
    const auto reply = co_await loadResult<API_maker_setFavorite::result>(fields);
    // Only a full list of favourites goes on to its own message below. The test for a missing
    // reply must come first, as the second half reads from it; isAccepted then turns it into
    // false.
    if (!reply || reply->errorCode != API_maker_getStageInfo::ERROR_MAX_LIMIT_FAVORIT)
        co_return co_await isAccepted(page, reply);
    co_await notice(page, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::STAGE_MAKER_MAX_FAVORITE_ERROR);
    co_return false;
}
