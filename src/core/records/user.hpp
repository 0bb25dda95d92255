#pragma once
#include "core/records/common.hpp"
#include "core/records/record.hpp"

namespace API_user_mainPage {
RECORD(createInfo, (int, SLOT_ID), (int, ITEM_CODE), (int, STATUS), (Text, END_DATE), (Text, ITEM_NAME),
       (Text, FILE_PATH), (int, INSTANT_GEM_COST))
}
namespace API_user_mainPage {
RECORD(presentItemInfo, (int, REG_ID), (int, ITEM_CODE), (int, ITEM_DIV_CODE), (Text, ITEM_NAME), (Text, FILE_PATH),
       (int, RARE_RANK), (int, COUNT), (Text, SEND_DATE), (Text, DEADLINE_DATE), (int, PRESENT_DISP_TYPE))
}
namespace API_user_mainPage {
RECORD(presentInfo, (Text, PRESENT_TITLE), (Text, PRESENT_DETAIL), (int, PRESENT_DIV_CODE), (int, PRESENT_TYPE),
       (int, PRESENT_GROUP_CODE), (List<API_user_mainPage::presentItemInfo>, PRESENT_ITEM_LIST),
       (Text, PRESENT_GRADE_TEXT), (int, PRESENT_REMAIN_COUNT))
}
namespace API_user_mainPage {
RECORD(mapInfo, (int, QUEST_MAP_CODE), (Text, QUEST_MAP_NAME), (Text, QUEST_MAP_FILE_PATH))
}
namespace API_user_mainPage {
RECORD(dalvoraInfo, (int, DALVORA_CODE), (Text, DALVORA_NAME), (Text, DALVORA_FILE_PATH))
}
namespace API_user_mainPage {
RECORD(miniCharaInfo, (int, CHARA_ID), (int, ITEM_CODE), (Text, MASCOT_MOTION_FILE_PATH), (Text, MASCOT_FILE_PATH),
       (Text, CHARA_NAME), (int, USE_FLG), (int, WIN_COUNT), (int, LOSE_COUNT), (int, DRAW_COUNT), (int, CURRENT_VM),
       (int, TOTAL_VM), (int, RATING_VALUE), (int, BEST_RATING_VALUE))
}
namespace API_user_mainPage {
RECORD(cellInfo_PvP, (Text, BACKGROUND_FILE_PATH), (Text, CENTER_FILE_PATH), (int, USER_RATING), (Text, RATING_RANK),
       (Text, CELL_EFFECT_FILE_PATH), (int, DISABLED_FLG), (int, DAILY_MISSION_NOT_ACHIEVED_FLG))
}
namespace API_user_mainPage {
RECORD(cellInfo_Expedition, (Text, BACKGROUND_FILE_PATH), (Text, CENTER_FILE_PATH), (int, IS_LIMITED), (Text, SUB_TEXT),
       (Text, CELL_EFFECT_FILE_PATH), (int, DISABLED_FLG), (int, EXPEDITION_AP_REMAINING_TIME),
       (int, CURRENT_EXPEDITION_AP), (int, MAX_EXPEDITION_AP), (int, DAY_LIMIT_QUEST_FLG))
}
namespace API_user_mainPage {
RECORD(cellInfo_Intrasquad, (Text, BACKGROUND_FILE_PATH), (Text, SUB_TEXT), (Text, CELL_EFFECT_FILE_PATH),
       (int, DISABLED_FLG), (int, nearbyBattleRewardItemCode), (int, currentNearbyBattleReward),
       (int, maxNearbyBattleReward))
}
namespace API_user_mainPage {
RECORD(cellInfo_Shop, (Text, BACKGROUND_FILE_PATH), (Ref<API_common::charaInfo>, PICKUP_CHARACTER_INFO),
       (Text, OTHER_INFO_FILE_PATH), (Text, SUB_TEXT), (Text, CELL_EFFECT_FILE_PATH), (int, DISABLED_FLG),
       (int, FREE_GACHA_AVAILABLE_FLG))
}
namespace API_user_mainPage {
RECORD(cellInfo_Watching, (Text, BACKGROUND_FILE_PATH), (Text, SUB_TEXT), (Text, CELL_EFFECT_FILE_PATH),
       (int, DISABLED_FLG))
}
namespace API_user_mainPage {
RECORD(cellInfo_Heros, (Text, BACKGROUND_FILE_PATH), (Text, CENTER_FILE_PATH), (int, IS_LIMITED), (Text, SUB_TEXT),
       (Text, CELL_EFFECT_FILE_PATH), (int, DISABLED_FLG))
}
namespace API_user_mainPage {
RECORD(cellInfo_Maker, (Text, BACKGROUND_FILE_PATH), (Text, CENTER_FILE_PATH), (int, IS_LIMITED), (Text, SUB_TEXT),
       (Text, CELL_EFFECT_FILE_PATH), (int, DISABLED_FLG))
}
namespace API_user_mainPage {
RECORD(menuInfo, (Ref<API_user_mainPage::cellInfo_PvP>, PvPCellInfo),
       (Ref<API_user_mainPage::cellInfo_Expedition>, ExpeditionCellInfo),
       (Ref<API_user_mainPage::cellInfo_Intrasquad>, IntrasquadCellInfo),
       (Ref<API_user_mainPage::cellInfo_Shop>, ShopCellInfo),
       (Ref<API_user_mainPage::cellInfo_Watching>, WatchingCellInfo),
       (Ref<API_user_mainPage::cellInfo_Heros>, HerosCellInfo), (Ref<API_user_mainPage::cellInfo_Maker>, MakerCellInfo))
}
namespace API_user_mainPage {
RECORD(activityInfo, (Text, ACTIVITY_TEXT))
}
namespace API_user_mainPage {
RECORD(rewardInfo, (int, ITEM_CODE), (Text, ITEM_NAME), (int, AMOUNT), (Text, FILE_PATH))
}
namespace API_user_mainPage {
RECORD(seasonInfo, (int, SEASON_YEAR), (Text, END_DATE), (Text, RANK_NAME), (Text, RANK_FILE_PATH), (Text, REWARD_URL),
       (Text, REWARD_END_DATE), (int, USER_RATING), (Text, SEASON_MESSAGE), (Text, CHARA_FILE_PATH),
       (List<API_user_mainPage::rewardInfo>, seasonRewardInfo))
}
namespace API_user_mainPage {
RECORD(loginCampItemInfo, (int, LOGIN_CNT), (int, GET_FLG), (int, CURRENT_FLG), (Ref<API_common::itemInfo>, itemInfo))
}
namespace API_user_mainPage {
RECORD(loginCampInfo, (Text, CAMP_NAME), (Text, CHARA_IMG), (Text, TEXT_MESSAGE_1), (Text, START_DATE),
       (Text, END_DATE), (List<API_user_mainPage::loginCampItemInfo>, itemList))
}
namespace API_user_mainPage {
RECORD(result, (List<API_user_mainPage::createInfo>, createList), (List<API_user_mainPage::presentInfo>, presentList),
       (List<API_user_mainPage::presentInfo>, nextPresentList), (Text, nextPresentText), (int, maxExtensionCreateCnt),
       (int, missionClearCnt), (int, isNewInformation), (int, infoCount),
       (List<API_user_mainPage::mapInfo>, questMapList), (List<API_user_mainPage::dalvoraInfo>, dalvoraList),
       (Text, PREMIUM_DATE), (List<API_user_mainPage::miniCharaInfo>, miniCharaInfoList),
       (Ref<API_user_mainPage::menuInfo>, MenuInfo), (int, InstantCreateCostTime),
       (List<API_common::talkInfo>, talkList), (Ref<API_common::deliveryInfo>, deliveryInfo),
       (List<API_user_mainPage::activityInfo>, activityList), (List<API_common::getUnitResult>, tmpStockCharaList),
       (int, tmpAddUnitExpFlg), (List<API_common::popUpInfo>, popUpInfoList),
       (Ref<API_user_mainPage::seasonInfo>, currentSeasonInfo), (Ref<API_user_mainPage::seasonInfo>, lastSeasonInfo),
       (int, lockCount), (int, lockLimitCount), (int, notebookOpenFlg), (int, toMeBBSCommentCount),
       (int, newMirvekCount), (List<API_user_mainPage::loginCampInfo>, loginCampList),
       (Ref<API_common::gymInfo>, gymInfo), (int, gymNewRequestCount), (int, gymBBSCommentCount),
       (int, userProfileDisable))
}
namespace API_user_mainPage {
RECORD(achievementInfo, (int, ACHIEVEMENT_ID), (Text, TITLE), (Text, DETAIL), (int, ACHIEVEMENT_DIV),
       (int, ACHIEVEMENT_VALUE), (int, ITEM_CODE), (Text, ITEM_NAME), (int, AMOUNT), (Text, FILE_PATH), (int, IS_CLEAR))
}
namespace API_user_mainPage {
RECORD(stageInfo, (int, QUEST_STAGE_CODE), (Text, STAGE_NAME), (int, DIFFICULTY), (Text, LIMIT_TIME), (int, END_DATE),
       (Text, CAPTURE_NAME), (Text, CAPTURE_DETAIL), (Text, CAPTURE_FILE_PATH), (int, CAPTURE_FLG),
       (Text, REQUIRE_ITEM_NAME), (int, REQUIRE_ITEM_COUNT), (int, REQUIRE_FILE_PATH), (int, REQUIRE_ITEM_OWNER_COUNT),
       (int, CLEAR_FLG), (int, BATTLE_COUNT), (int, BEST_CLEAR_RANK), (int, OPEN_FLG),
       (List<API_user_mainPage::achievementInfo>, ACHIEVEMENT_INFO), (Text, OP_SCENARIO_ID))
}
namespace API_user_getTodayRecommend {
RECORD(todayRecommendInfo, (Text, TEXT), (Text, CHANGE_PAGE), (Text, CHANGE_SCREEN), (Text, OPTION),
       (Ref<API_common::charaInfo>, charaInfo))
}
namespace API_user_getTodayRecommend {
RECORD(result, (List<API_user_getTodayRecommend::todayRecommendInfo>, todayRecommendList),
       (List<API_user_getTodayRecommend::todayRecommendInfo>, todayRecommendUnitList), (Text, seasonName),
       (Text, naviCharaName))
}
namespace API_user_getNaviCharacterList {
RECORD(naviCharaInfo, (int, NAVI_CHARA_CODE), (Text, CHARA_NAME), (Text, CHARA_DETAIL), (Text, CHARA_IMAGE),
       (Text, START_DATE), (Text, END_DATE))
}
namespace API_user_getNaviCharacterList {
RECORD(result, (Ref<API_user_getNaviCharacterList::naviCharaInfo>, currentNavi),
       (List<API_user_getNaviCharacterList::naviCharaInfo>, naviCharaList), (Ref<API_common::errorInfo>, ErrorInfo))
}
namespace API_user_setNaviCharacter {
RECORD(result, (Ref<API_common::errorInfo>, ErrorInfo))
}
namespace API_user_startSeason {
RECORD(result, (int, successFlg))
}
namespace API_user_getTicketList {
RECORD(ticketInfo, (Text, itemName), (int, ownerCount), (Text, filePath))
}
namespace API_user_getTicketList {
RECORD(tabInfo, (int, tabDiv), (Text, tabName), (List<API_common::itemInfo>, itemList), (Text, otherText))
}
namespace API_user_getTicketList {
RECORD(result, (List<API_user_getTicketList::ticketInfo>, ticketInfoList), (Text, otherText),
       (List<API_user_getTicketList::tabInfo>, tabList))
}
namespace API_user_checkPremium {
RECORD(result, (int, isPremium))
}
namespace API_user_recoveryAp {
RECORD(result, (Ref<API_common::errorInfo>, ErrorInfo))
}
namespace API_user_getRegisterKey {
RECORD(result, (Text, REGISTER_KEY))
}
namespace API_user_registerUser {
RECORD(result, (int, USER_ID), (Text, PASSWORD))
}
namespace API_user_changeUserInfo {
RECORD(result, (Text, NewUserName))
}
namespace API_user_getProfile {
RECORD(heroBattleInfo, (int, heroItemCode), (int, totalWinCount), (Ref<API_common::charaInfo>, charaInfo))
}
namespace API_user_getProfile {
RECORD(battleInfo, (int, currentRatio), (int, bestRatio), (int, winCount), (int, continuousWinCount),
       (int, totalBestRatio), (int, totalWinCount), (int, totalContinuousWinCount),
       (List<API_user_getProfile::heroBattleInfo>, heroBattleInfo))
}
namespace API_user_getProfile {
RECORD(reachedRankInfo, (int, rank), (int, reachedCount))
}
namespace API_user_getProfile {
RECORD(decorationInfo, (int, decorationCode), (int, decorationDiv), (Text, decorationName), (Text, iconFilePath),
       (int, getFlg))
}
namespace API_user_getProfile {
RECORD(result, (Ref<API_common::userInfo>, userInfo), (Ref<API_user_getProfile::battleInfo>, battleInfo),
       (List<API_user_getProfile::reachedRankInfo>, reachedRankInfo),
       (List<API_user_getProfile::decorationInfo>, decorationInfo))
}
namespace API_user_login {
RECORD(bonusItem, (int, ITEM_CODE), (Text, FILE_PATH), (Text, ITEM_NAME), (int, RARE_RANK), (int, RANK), (int, AMOUNT))
}
namespace API_user_login {
RECORD(loginBonus, (List<API_user_login::bonusItem>, bonusItem), (Text, termText), (Text, upperText),
       (int, getRewardPos))
}
namespace API_user_login {
RECORD(bannerInfo, (Text, TRANSITION_URL), (Text, TITLE), (Text, FILE_PATH), (int, BANNER_DIV), (int, LINK_DIV),
       (int, LINK_DETAIL))
}
namespace API_user_login {
RECORD(cmInfo, (int, CM_CODE), (Text, TITLE), (Text, FILE_PATH), (Text, LOWER_TEXT), (Text, TRANSITION_URL),
       (int, LINK_DIV), (int, LINK_DETAIL))
}
namespace API_user_login {
RECORD(result, (Ref<API_user_login::loginBonus>, loginBonus), (int, CUR_PRESENT_COUNT),
       (List<API_user_login::bannerInfo>, bannerList), (List<API_user_login::cmInfo>, cmList))
}
namespace API_user_getUserInfo {
RECORD(userInfo, (int, USER_ID), (Text, USER_NAME), (Text, ICON_FILE_PATH), (int, VM), (int, GEM), (int, HELP_POINT),
       (int, LEVEL), (int, EXP), (int, INTERVAL_GET_EXP), (int, NEXT_LEVEL_EXP), (int, TOTAL_BATTLE_PARAM), (int, AP),
       (int, MAX_AP), (int, AP_MAX_RECOVERY_TIME), (int, MY_QUEST_ID), (int, MY_QUEST_STATUS),
       (int, TARGET_USER_QUEST_ID), (int, TARGET_USER_QUEST_STATUS), (Text, COMMENT_MESSAGE), (int, FRIEND_REQ_CNT),
       (int, PRESENT_CNT), (int, MISSION_ENABLE_GET_REWARD_CNT), (int, WEEKLY_RANK), (int, IS_FRIEND))
}
namespace API_user_getUserInfo {
RECORD(guildInfo, (int, IS_JOIN_GUILD), (int, GUILD_ID), (Text, GUILD_NAME), (int, GUILD_REQUEST_CNT),
       (int, IS_GUILD_MASTER), (int, IS_SUB_GUILD_MASTER))
}
namespace API_user_getUserInfo {
RECORD(charaInfo, (int, CHARA_ID), (int, ITEM_GROUP_CODE), (int, ITEM_CODE), (int, IS_AROUSAL), (Text, FILE_PATH))
}
namespace API_user_getUserInfo {
RECORD(result, (Ref<API_user_getUserInfo::userInfo>, userInfo), (Ref<API_user_getUserInfo::guildInfo>, guildInfo),
       (List<API_user_getUserInfo::charaInfo>, formation01), (List<API_user_getUserInfo::charaInfo>, formation02),
       (List<API_user_getUserInfo::charaInfo>, formation03), (List<API_user_getUserInfo::charaInfo>, formation04),
       (int, newMessageCount), (int, REWARD_GET_BORDER_RANK), (int, AP_RECOVER_GEM_COUNT), (int, apRecoveryTime))
}
namespace API_user_getPartyInfo {
RECORD(guardianInfo, (int, GUARDIAN_ID), (int, GUARDIAN_TYPE), (int, VALUE))
}
namespace API_user_getPartyInfo {
RECORD(weaponInfo, (int, WEAPON_ID), (int, RANGE), (int, POWER))
}
namespace API_user_getPartyInfo {
RECORD(shieldInfo, (int, SHIELD_ID), (int, SHILED_TYPE))
}
namespace API_user_getPartyInfo {
RECORD(skillInfo, (int, SKILL_ID), (Text, SKILL_NAME), (int, SKILL_TYPE), (int, RANGE), (int, POWER), (int, ATK_COUNT),
       (int, BAD_STATUS), (int, PERIOD), (int, STAR_A), (int, STAR_B), (Text, COMMENT))
}
namespace API_user_getPartyInfo {
RECORD(characterInfo, (int, CHARA_ID), (Text, CHARA_NAME), (Text, CHARA_IMAGE), (int, MAX_HP), (int, ATTRIBUTE),
       (int, ATK), (int, DEF), (int, SPD), (int, HIT), (int, AVOID),
       (Ref<API_user_getPartyInfo::weaponInfo>, WEAPON_INFO), (Ref<API_user_getPartyInfo::shieldInfo>, SHILED_INFO),
       (Ref<API_user_getPartyInfo::skillInfo>, RIGHT_SKILL_INFO),
       (Ref<API_user_getPartyInfo::skillInfo>, LEFT_SKILL_INFO))
}
namespace API_user_getPartyInfo {
RECORD(partyInfo, (int, PARTY_ID), (Ref<API_user_getPartyInfo::guardianInfo>, GUARDIAN_ID),
       (Ref<API_user_getPartyInfo::characterInfo>, CHARA_1_ID), (Ref<API_user_getPartyInfo::characterInfo>, CHARA_2_ID),
       (Ref<API_user_getPartyInfo::characterInfo>, CHARA_3_ID), (Ref<API_user_getPartyInfo::characterInfo>, CHARA_4_ID),
       (Ref<API_user_getPartyInfo::characterInfo>, CHARA_5_ID))
}
namespace API_user_getPartyInfo {
RECORD(result, (Ref<API_user_getPartyInfo::partyInfo>, PARTY_1), (Ref<API_user_getPartyInfo::partyInfo>, PARTY_2),
       (Ref<API_user_getPartyInfo::partyInfo>, PARTY_3))
}
namespace API_user_getMirvekPartyInfo {
RECORD(guardianInfo, (int, GUARDIAN_ID), (int, GUARDIAN_TYPE), (int, VALUE))
}
namespace API_user_getMirvekPartyInfo {
RECORD(weaponInfo, (int, WEAPON_ID), (int, RANGE), (int, POWER))
}
namespace API_user_getMirvekPartyInfo {
RECORD(shieldInfo, (int, SHIELD_ID), (int, SHILED_TYPE))
}
namespace API_user_getMirvekPartyInfo {
RECORD(skillInfo, (int, SKILL_ID), (Text, SKILL_NAME), (int, SKILL_TYPE), (int, RANGE), (int, POWER), (int, ATK_COUNT),
       (int, BAD_STATUS), (int, PERIOD), (int, STAR_A), (int, STAR_B), (Text, COMMENT))
}
namespace API_user_getMirvekPartyInfo {
RECORD(characterInfo, (int, CHARA_ID), (Text, CHARA_NAME), (Text, CHARA_IMAGE), (int, MAX_HP), (int, ATTRIBUTE),
       (int, ATK), (int, DEF), (int, SPD), (int, HIT), (int, AVOID),
       (Ref<API_user_getMirvekPartyInfo::weaponInfo>, WEAPON_INFO),
       (Ref<API_user_getMirvekPartyInfo::shieldInfo>, SHILED_INFO),
       (Ref<API_user_getMirvekPartyInfo::skillInfo>, RIGHT_SKILL_INFO),
       (Ref<API_user_getMirvekPartyInfo::skillInfo>, LEFT_SKILL_INFO))
}
namespace API_user_getMirvekPartyInfo {
RECORD(partyInfo, (int, PARTY_ID), (Ref<API_user_getMirvekPartyInfo::guardianInfo>, GUARDIAN_ID),
       (Ref<API_user_getMirvekPartyInfo::characterInfo>, CHARA_1_ID),
       (Ref<API_user_getMirvekPartyInfo::characterInfo>, CHARA_2_ID),
       (Ref<API_user_getMirvekPartyInfo::characterInfo>, CHARA_3_ID),
       (Ref<API_user_getMirvekPartyInfo::characterInfo>, CHARA_4_ID),
       (Ref<API_user_getMirvekPartyInfo::characterInfo>, CHARA_5_ID))
}
namespace API_user_getMirvekPartyInfo {
RECORD(result, (int, STYLE), (Ref<API_user_getMirvekPartyInfo::partyInfo>, PARTY_1))
}
namespace API_user_getUnitInfo {
RECORD(result, (List<API_common::charaInfo>, unitInfo))
}
namespace API_user_getClearQuestInfo {
RECORD(result, (int, TAB_DIV), (int, QUEST_AREA_CODE), (Text, QUEST_AREA_NAME))
}
namespace API_user_getManualInfo {
RECORD(result, (int, MANUAL_CODE), (int, IS_SHOWN))
}
namespace API_user_setManualInfo {
RECORD(result, (int, MANUAL_CODE), (int, isSuccess))
}
