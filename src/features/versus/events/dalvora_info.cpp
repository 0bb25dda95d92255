/*
 * Turns the server's record of a ranked event into the texts, picture ids and flags that pages
 * show. ToDalvoraInfo fills everything once; RatingText and PeriodText later join the stored
 * pieces when asked. Missing parts become empty strings or keep their defaults, and the joining
 * code relies on that.
 */
#include "features/versus/events/dalvora_info.hpp"
#include "app/start/app_manager.hpp"
#include "core/records/readings.hpp"
#include "core/util/sent_date.hpp"
#include "core/util/tenths.hpp"
#include "core/word_list.hpp"

std::string DalvoraInfo::RatingText() const {
    // UserRating counts tenths, so 15 stands for 1.5. Without participation the number is left out
    // altogether.
    return IsParticipation ? WORD_LIST::DALVORA_UI_RATING_TEXT_2 + tenthsText(UserRating)
                           : WORD_LIST::DALVORA_UI_RATING_TEXT_1;
}

std::string DalvoraInfo::PeriodText(std::string_view between) const {
    const std::string from = StartDate.empty() ? "" : StartDate + "～",
                      to = EndDate.empty() ? "" : EndDate + WORD_LIST::TIME_UNTIL;
    // `between` is used only when both dates exist. With a start of "5/1" and no end the result is
    // "5/1～", with no stray separator.
    return from.empty() || to.empty() ? from + to : from + std::string(between) + to;
}

/// One that can't be read is left out.
static std::string dateText(const std::string& sent) {
    const auto date = sentDate(sent);
    return date ? date->text(WORD_LIST::DALVORA_UI_END_DATE) : "";
}

Ref<DalvoraInfo> DalvoraInfoMapper::ToDalvoraInfo(const API_pvp_getDalvoraList::dalvoraInfo& from) {
    auto to = std::make_shared<DalvoraInfo>();
    to->DalvoraCode = from.DALVORA_CODE;
    to->EventCode = from.EVENT_CODE;
    to->MapCode = from.BATTLE_MAP_CODE;
    to->DalvoraTypeDiv = DalvoraInfo::DALVORA_TYPE_DIV(from.TYPE_DIV);
    to->DalvoraName = withLineBreaks(from.DALVORA_NAME);
    to->InformationText = from.INFORMATION_TEXT;
    // An empty path must leave FrameResID empty, since that means no picture; the bare prefix
    // would look like a real id.
    if (!from.MAP_FILE_PATH.empty()) to->FrameResID = "RES_ID_" + from.MAP_FILE_PATH;
    to->BackgroundResID = AppManager::GetFilePathToResourceID(AppDefine::BG_DALVORA_BATTLE, from.DALVORA_FILE_PATH);
    to->SymbolResID = AppManager::GetFilePathToResourceID(AppDefine::BG_DALVORA_SYMBOL, from.SYMBOL_FILE_PATH);
    to->StartDate = dateText(from.START_DATE);
    to->EndDate = dateText(from.END_DATE);
    // Only the first skill is taken; further ones are ignored.
    if (!from.SKILL_INFO.empty()) to->DalvoraSkill = withLineBreaks(from.SKILL_INFO[0]->SKILL_DETAIL);
    // Without a bonus record BaseExp stays 0, the reward flag stays false and both texts stay
    // empty.
    if (const auto& bonus = from.BONUS_INFO) {
        to->BaseExp = bonus->BASE_EXP;
        to->IsRewardExpEnable = bonus->getExpFlg == 1;
        to->FreeText = bonus->FREE_TEXT;
        to->BonusFreeText = bonus->MESSAGE;
    }
    to->UserRating = from.USER_RATE;
    to->IsParticipation = from.IS_PARTICIPATION == 1;

    to->LockDialogText = from.LOCK_DIALOG_TEXT;
    to->IsLock = from.LOCK_FLG == 1;
    // Zero and negative rates count as no limit; from 1, a single tenth, the required rate is
    // shown.
    to->RequireText = from.REQUIRE_RATE < 1
                          ? WORD_LIST::DALVORA_UI_NO_LIMIT
                          : formatText(WORD_LIST::DALVORA_UI_REQUIRE_RATE, tenthsText(from.REQUIRE_RATE));
    to->LimitText = from.LIMIT_TEXT;
    for (auto& hero : from.ENABLE_HERO_LIST)
        to->AvailableHeroList.push_back(CharacterThumbnailInfoMapper::ToCharacterThumbnailInfo(*hero));
    to->RequireTicketInfo = ToTicketInfo(from.REQUIRE_TICKET_INFO);
    to->IsShopEnable = from.IS_REQUIRE_ITEM_SHOP_ENABLE == 1;
    return to;
}

std::optional<DalvoraInfo::TicketInfo> DalvoraInfoMapper::ToTicketInfo(
    const Ref<API_pvp_getDalvoraList::ticketInfo>& ticket) {
    if (!ticket) return {};
    // The counts decide about the shop: with 3 required and 2 owned HasRequireItem is false, so
    // SendsToShop holds if the shop is enabled.
    return {{ticket->ITEM_NAME, AppManager::GetFilePathToResourceID(AppDefine::DALVORA_TICKET_ICON, ticket->FILE_PATH),
             ticket->REQUIRE_COUNT, ticket->OWNER_COUNT}};
}
