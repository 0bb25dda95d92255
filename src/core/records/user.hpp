#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

// Nothing shows it.
namespace API_user_mainPage { RECORD(createInfo,
  (int, SLOT_ID),
  (int, ITEM_CODE),
  (int, STATUS), // UIObject_MypageBottleCell::CRYSTAL_CREATE_STATUS
  (Text, END_DATE),
  (Text, ITEM_NAME),
  (Text, FILE_PATH),
  (int, INSTANT_GEM_COST)) }
namespace API_user_mainPage { RECORD(presentItemInfo,
  (int, REG_ID), // he takes it by this: `reg_id1` and so on of present/receivePresent
  (int, ITEM_CODE),
  (int, ITEM_DIV_CODE), // API_common::ITEM_DIV_CODE: with RARE_RANK the frame of a unit
  (Text, ITEM_NAME),
  (Text, FILE_PATH),
  (int, RARE_RANK), // ten for each star
  (int, COUNT),
  (Text, SEND_DATE), // nothing reads it, nor DEADLINE_DATE
  (Text, DEADLINE_DATE),
  (int, PRESENT_DISP_TYPE)) } // 1: it has the mark of a surprise
namespace API_user_mainPage {
/// `PRESENT_TYPE`: how it looks. The daily supplies, with the pass or without, have a sheet of their own.
enum PRESENT_TYPE : int {
    PRESENT_TYPE_APOLOGY = 1,
    PRESENT_TYPE_SUPPLIED,
    PRESENT_TYPE_SUPPLIED_PREMIUM,
    PRESENT_TYPE_TOURNAMENT,
    PRESENT_TYPE_SUB_TOURNAMENT,
    PRESENT_TYPE_ETC = 99,
};
}
// What his disciple brings him, or will bring tomorrow.
namespace API_user_mainPage { RECORD(presentInfo,
  (Text, PRESENT_TITLE),
  (Text, PRESENT_DETAIL), // what is said to it
  (int, PRESENT_DIV_CODE), // nothing reads it
  (int, PRESENT_TYPE), // the enumeration above
  (int, PRESENT_GROUP_CODE), // nothing reads it
  (List<API_user_mainPage::presentItemInfo>, PRESENT_ITEM_LIST),
  (Text, PRESENT_GRADE_TEXT), // his grade, on supplies
  (int, PRESENT_REMAIN_COUNT)) } // how often it will still come, when it comes tomorrow; 0: he isn't told
// Nothing reads it.
namespace API_user_mainPage { RECORD(mapInfo,
  (int, QUEST_MAP_CODE),
  (Text, QUEST_MAP_NAME),
  (Text, QUEST_MAP_FILE_PATH)) }
// Nothing reads it.
namespace API_user_mainPage { RECORD(dalvoraInfo,
  (int, DALVORA_CODE),
  (Text, DALVORA_NAME),
  (Text, DALVORA_FILE_PATH)) }
// A disciple of his.
namespace API_user_mainPage { RECORD(miniCharaInfo,
  (int, CHARA_ID),
  (int, ITEM_CODE), // nothing reads it
  (Text, MASCOT_MOTION_FILE_PATH), // as in globalInfo of getGlobalInfo
  (Text, MASCOT_FILE_PATH),
  (Text, CHARA_NAME), // "": he hasn't named it
  (int, USE_FLG), // the one that is at home and in his battles
  (int, WIN_COUNT),
  (int, LOSE_COUNT),
  (int, DRAW_COUNT),
  (int, CURRENT_VM), // nothing reads it
  (int, TOTAL_VM), // stars that it has brought
  (int, RATING_VALUE), // in tenths
  (int, BEST_RATING_VALUE)) } // in tenths
// The cells of the home page's menu, this one for versus.
namespace API_user_mainPage { RECORD(cellInfo_PvP,
  (Text, BACKGROUND_FILE_PATH), // IX_battle, in all cells
  (Text, CENTER_FILE_PATH), // X_MyRoom_PvP
  (int, USER_RATING), // in tenths
  (Text, RATING_RANK), // the rank's name
  (Text, CELL_EFFECT_FILE_PATH), // the template X, in all cells; "" for none
  (int, DISABLED_FLG), // locked
  (int, DAILY_MISSION_NOT_ACHIEVED_FLG)) } // it has the mark of a daily mission that waits
namespace API_user_mainPage { RECORD(cellInfo_Expedition,
  (Text, BACKGROUND_FILE_PATH),
  (Text, CENTER_FILE_PATH), // IX_full, also in the heroes' cell
  (int, IS_LIMITED), // it has the mark of what is there for some days only
  (Text, SUB_TEXT),
  (Text, CELL_EFFECT_FILE_PATH),
  (int, DISABLED_FLG),
  (int, EXPEDITION_AP_REMAINING_TIME), // nothing reads it, nor the next two: getGlobalInfo has them
  (int, CURRENT_EXPEDITION_AP),
  (int, MAX_EXPEDITION_AP),
  (int, DAY_LIMIT_QUEST_FLG)) } // it has the mark of a daily mission that waits
// Free battles.
namespace API_user_mainPage { RECORD(cellInfo_Intrasquad,
  (Text, BACKGROUND_FILE_PATH),
  (Text, SUB_TEXT),
  (Text, CELL_EFFECT_FILE_PATH),
  (int, DISABLED_FLG),
  (int, nearbyBattleRewardItemCode), // 0, or a maximum of 0: it tells of no reward
  (int, currentNearbyBattleReward), // what he has got of it today
  (int, maxNearbyBattleReward)) }
namespace API_user_mainPage { RECORD(cellInfo_Shop,
  (Text, BACKGROUND_FILE_PATH),
  (Ref<API_common::charaInfo>, PICKUP_CHARACTER_INFO), // whom the shop features
  (Text, OTHER_INFO_FILE_PATH), // X_MyRoom_Gacha, when it features nobody
  (Text, SUB_TEXT),
  (Text, CELL_EFFECT_FILE_PATH),
  (int, DISABLED_FLG),
  (int, FREE_GACHA_AVAILABLE_FLG)) } // it has the mark of the free draw that waits
namespace API_user_mainPage { RECORD(cellInfo_Watching,
  (Text, BACKGROUND_FILE_PATH),
  (Text, SUB_TEXT),
  (Text, CELL_EFFECT_FILE_PATH),
  (int, DISABLED_FLG)) }
namespace API_user_mainPage { RECORD(cellInfo_Heros,
  (Text, BACKGROUND_FILE_PATH),
  (Text, CENTER_FILE_PATH),
  (int, IS_LIMITED),
  (Text, SUB_TEXT),
  (Text, CELL_EFFECT_FILE_PATH),
  (int, DISABLED_FLG)) }
namespace API_user_mainPage { RECORD(cellInfo_Maker,
  (Text, BACKGROUND_FILE_PATH),
  (Text, CENTER_FILE_PATH), // nothing reads it, nor IS_LIMITED
  (int, IS_LIMITED),
  (Text, SUB_TEXT),
  (Text, CELL_EFFECT_FILE_PATH),
  (int, DISABLED_FLG)) }
namespace API_user_mainPage { RECORD(menuInfo,
  (Ref<API_user_mainPage::cellInfo_PvP>, PvPCellInfo),
  (Ref<API_user_mainPage::cellInfo_Expedition>, ExpeditionCellInfo),
  (Ref<API_user_mainPage::cellInfo_Intrasquad>, IntrasquadCellInfo),
  (Ref<API_user_mainPage::cellInfo_Shop>, ShopCellInfo),
  (Ref<API_user_mainPage::cellInfo_Watching>, WatchingCellInfo),
  (Ref<API_user_mainPage::cellInfo_Heros>, HerosCellInfo),
  (Ref<API_user_mainPage::cellInfo_Maker>, MakerCellInfo)) }
namespace API_user_mainPage { RECORD(activityInfo,
  (Text, ACTIVITY_TEXT)) } // a line that his disciple says
namespace API_user_mainPage { RECORD(rewardInfo,
  (int, ITEM_CODE),
  (Text, ITEM_NAME),
  (int, AMOUNT),
  (Text, FILE_PATH)) }
// Its dates are shown as they are sent.
namespace API_user_mainPage { RECORD(seasonInfo,
  (int, SEASON_YEAR), // its number, no year
  (Text, END_DATE),
  (Text, RANK_NAME),
  (Text, RANK_FILE_PATH), // X itself
  (Text, REWARD_URL), // a whole address; "": its button does nothing
  (Text, REWARD_END_DATE), // until when he can fetch the prize
  (int, USER_RATING), // in tenths
  (Text, SEASON_MESSAGE), // when it begins
  (Text, CHARA_FILE_PATH), // X itself
  (List<API_user_mainPage::rewardInfo>, seasonRewardInfo)) } // when it has ended
namespace API_user_mainPage { RECORD(loginCampItemInfo,
  (int, LOGIN_CNT), // from 1
  (int, GET_FLG), // he got it before
  (int, CURRENT_FLG), // today's
  (Ref<API_common::itemInfo>, itemInfo)) }
// Goods for each day on which he comes. They are only told here: they come as presents.
namespace API_user_mainPage { RECORD(loginCampInfo,
  (Text, CAMP_NAME),
  (Text, CHARA_IMG), // X itself
  (Text, TEXT_MESSAGE_1),
  (Text, START_DATE), // nothing reads it
  (Text, END_DATE), // shown as it is sent
  (List<API_user_mainPage::loginCampItemInfo>, itemList)) }
// The home page. What opens there by itself does so once for each answer.
namespace API_user_mainPage { RECORD(result,
  (List<API_user_mainPage::createInfo>, createList), // nothing reads it
  (List<API_user_mainPage::presentInfo>, presentList), // he takes them one after the other
  (List<API_user_mainPage::presentInfo>, nextPresentList), // what comes tomorrow, besides his grade's supplies
  (Text, nextPresentText),
  (int, maxExtensionCreateCnt), // nothing reads it
  (int, missionClearCnt), // rewards of missions that wait
  (int, isNewInformation), // the news opens
  (int, infoCount), // the badge of the news
  (List<API_user_mainPage::mapInfo>, questMapList), // nothing reads it
  (List<API_user_mainPage::dalvoraInfo>, dalvoraList), // nothing reads it
  (Text, PREMIUM_DATE), // when his pass ends; "": he has none
  (List<API_user_mainPage::miniCharaInfo>, miniCharaInfoList),
  (Ref<API_user_mainPage::menuInfo>, MenuInfo),
  (int, InstantCreateCostTime), // nothing reads it
  (List<API_common::talkInfo>, talkList), // they are played, one after the other
  (Ref<API_common::deliveryInfo>, deliveryInfo),
  (List<API_user_mainPage::activityInfo>, activityList), // what his disciple says
  (List<API_common::getUnitResult>, tmpStockCharaList), // units that he hasn't decided about: they are presented again
  (int, tmpAddUnitExpFlg), // the Exp of his last battle hasn't been handed out: its page opens
  (List<API_common::popUpInfo>, popUpInfoList),
  (Ref<API_user_mainPage::seasonInfo>, currentSeasonInfo), // only when a season has begun: its movie plays
  (Ref<API_user_mainPage::seasonInfo>, lastSeasonInfo), // the one before, if he was there
  (int, lockCount), // how many units he has locked on to
  (int, lockLimitCount), // how many he may
  (int, notebookOpenFlg), // the guide's advice for today opens
  (int, toMeBBSCommentCount), // nothing reads it, nor the next one: getGlobalInfo has them
  (int, newMirvekCount),
  (List<API_user_mainPage::loginCampInfo>, loginCampList), // each is told in a dialog
  (Ref<API_common::gymInfo>, gymInfo), // nothing reads it, nor all that follow
  (int, gymNewRequestCount),
  (int, gymBBSCommentCount),
  (int, userProfileDisable)) }
// Nothing sends it, nor the next one.
namespace API_user_mainPage { RECORD(achievementInfo,
  (int, ACHIEVEMENT_ID),
  (Text, TITLE),
  (Text, DETAIL),
  (int, ACHIEVEMENT_DIV),
  (int, ACHIEVEMENT_VALUE),
  (int, ITEM_CODE),
  (Text, ITEM_NAME),
  (int, AMOUNT),
  (Text, FILE_PATH),
  (int, IS_CLEAR)) }
namespace API_user_mainPage { RECORD(stageInfo,
  (int, QUEST_STAGE_CODE),
  (Text, STAGE_NAME),
  (int, DIFFICULTY),
  (Text, LIMIT_TIME),
  (int, END_DATE),
  (Text, CAPTURE_NAME),
  (Text, CAPTURE_DETAIL),
  (Text, CAPTURE_FILE_PATH),
  (int, CAPTURE_FLG),
  (Text, REQUIRE_ITEM_NAME),
  (int, REQUIRE_ITEM_COUNT),
  (int, REQUIRE_FILE_PATH),
  (int, REQUIRE_ITEM_OWNER_COUNT),
  (int, CLEAR_FLG),
  (int, BATTLE_COUNT),
  (int, BEST_CLEAR_RANK),
  (int, OPEN_FLG),
  (List<API_user_mainPage::achievementInfo>, ACHIEVEMENT_INFO),
  (Text, OP_SCENARIO_ID)) }
namespace API_user_getTodayRecommend { RECORD(todayRecommendInfo,
  (Text, TEXT),
  (Text, CHANGE_PAGE), // RES_ID_UIPAGE…: where its button leads
  (Text, CHANGE_SCREEN), // RES_ID_UISCREEN…, if there is no page
  (Text, OPTION), // of the shop's screen: a box by its PAGE_DIV
  (Ref<API_common::charaInfo>, charaInfo)) } // whom it speaks of
namespace API_user_getTodayRecommend { RECORD(result,
  (List<API_user_getTodayRecommend::todayRecommendInfo>, todayRecommendList), // the first is shown
  (List<API_user_getTodayRecommend::todayRecommendInfo>, todayRecommendUnitList), // the first two are shown
  (Text, seasonName), // above them: 第8シーズン
  (Text, naviCharaName)) } // who says it
// A guide who may advise him.
namespace API_user_getNaviCharacterList { RECORD(naviCharaInfo,
  (int, NAVI_CHARA_CODE),
  (Text, CHARA_NAME),
  (Text, CHARA_DETAIL), // what she says of herself
  (Text, CHARA_IMAGE), // nothing reads it, nor the dates
  (Text, START_DATE),
  (Text, END_DATE)) }
namespace API_user_getNaviCharacterList { RECORD(result,
  (Ref<API_user_getNaviCharacterList::naviCharaInfo>, currentNavi),
  (List<API_user_getNaviCharacterList::naviCharaInfo>, naviCharaList),
  (Ref<API_common::errorInfo>, ErrorInfo)) } // nothing reads it
namespace API_user_setNaviCharacter { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
// He has seen how his last season ended.
namespace API_user_startSeason { RECORD(result,
  (int, successFlg)) } // nothing reads it
// As itemInfo, for the list of tickets alone.
namespace API_user_getTicketList { RECORD(ticketInfo,
  (Text, itemName),
  (int, ownerCount),
  (Text, filePath)) }
namespace API_user_getTicketList { RECORD(tabInfo,
  (int, tabDiv), // from 1: tickets, medals, others
  (Text, tabName),
  (List<API_common::itemInfo>, itemList),
  (Text, otherText)) } // a note below the list
// What he has. The call's `filter_div` is for tickets: 0 all, else those for 1 expeditions, 2 versus, 3 heroes.
namespace API_user_getTicketList { RECORD(result,
  (List<API_user_getTicketList::ticketInfo>, ticketInfoList),
  (Text, otherText), // a note below the tickets
  (List<API_user_getTicketList::tabInfo>, tabList)) }
namespace API_user_checkPremium { RECORD(result,
  (int, isPremium)) } // he has the pass
// For 100 gems he has as many action points more as MAX_EXPEDITION_AP.
namespace API_user_recoveryAp { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) } // none when it was done
namespace API_user_getRegisterKey { RECORD(result,
  (Text, REGISTER_KEY)) } // it comes back sealed, as `register_code` of registerUser
namespace API_user_registerUser { RECORD(result,
  (int, USER_ID),
  (Text, PASSWORD)) } // "": the client asks for a new key, and tries again
namespace API_user_changeUserInfo { RECORD(result,
  (Text, NewUserName)) } // "": it was refused
namespace API_user_getProfile { RECORD(heroBattleInfo,
  (int, heroItemCode), // IX_icon too
  (int, totalWinCount),
  (Ref<API_common::charaInfo>, charaInfo)) } // CHARA_ID 0: he lacks this hero
// Ratings are in tenths.
namespace API_user_getProfile { RECORD(battleInfo,
  (int, currentRatio), // of this season, as the next three
  (int, bestRatio),
  (int, winCount),
  (int, continuousWinCount), // the longest streak
  (int, totalBestRatio), // of all seasons, as those below
  (int, totalWinCount),
  (int, totalContinuousWinCount),
  (List<API_user_getProfile::heroBattleInfo>, heroBattleInfo)) }
namespace API_user_getProfile {
/// The highest ranks, as `rank` counts them.
enum RANK_DIV : int { B = 6, A, MASTER };
}
namespace API_user_getProfile { RECORD(reachedRankInfo,
  (int, rank), // RANK_DIV; others aren't shown
  (int, reachedCount)) } // in how many seasons
namespace API_user_getProfile { RECORD(decorationInfo,
  (int, decorationCode), // nothing reads it
  (int, decorationDiv), // 0: in the row of events; 1: among the titles
  (Text, decorationName),
  (Text, iconFilePath), // an emblem's id, as in userInfo
  (int, getFlg)) } // he has earned it; else only its name is shown
namespace API_user_getProfile { RECORD(result,
  (Ref<API_common::userInfo>, userInfo),
  (Ref<API_user_getProfile::battleInfo>, battleInfo),
  (List<API_user_getProfile::reachedRankInfo>, reachedRankInfo),
  (List<API_user_getProfile::decorationInfo>, decorationInfo)) }
// Nothing calls this, nor all that follow.
namespace API_user_login { RECORD(bonusItem,
  (int, ITEM_CODE),
  (Text, FILE_PATH),
  (Text, ITEM_NAME),
  (int, RARE_RANK),
  (int, RANK),
  (int, AMOUNT)) }
namespace API_user_login { RECORD(loginBonus,
  (List<API_user_login::bonusItem>, bonusItem),
  (Text, termText),
  (Text, upperText),
  (int, getRewardPos)) }
namespace API_user_login { RECORD(bannerInfo,
  (Text, TRANSITION_URL),
  (Text, TITLE),
  (Text, FILE_PATH),
  (int, BANNER_DIV),
  (int, LINK_DIV),
  (int, LINK_DETAIL)) }
namespace API_user_login { RECORD(cmInfo,
  (int, CM_CODE),
  (Text, TITLE),
  (Text, FILE_PATH),
  (Text, LOWER_TEXT),
  (Text, TRANSITION_URL),
  (int, LINK_DIV),
  (int, LINK_DETAIL)) }
namespace API_user_login { RECORD(result,
  (Ref<API_user_login::loginBonus>, loginBonus),
  (int, CUR_PRESENT_COUNT),
  (List<API_user_login::bannerInfo>, bannerList),
  (List<API_user_login::cmInfo>, cmList)) }
namespace API_user_getUserInfo { RECORD(userInfo,
  (int, USER_ID),
  (Text, USER_NAME),
  (Text, ICON_FILE_PATH),
  (int, VM),
  (int, GEM),
  (int, HELP_POINT),
  (int, LEVEL),
  (int, EXP),
  (int, INTERVAL_GET_EXP),
  (int, NEXT_LEVEL_EXP),
  (int, TOTAL_BATTLE_PARAM),
  (int, AP),
  (int, MAX_AP),
  (int, AP_MAX_RECOVERY_TIME),
  (int, MY_QUEST_ID),
  (int, MY_QUEST_STATUS),
  (int, TARGET_USER_QUEST_ID),
  (int, TARGET_USER_QUEST_STATUS),
  (Text, COMMENT_MESSAGE),
  (int, FRIEND_REQ_CNT),
  (int, PRESENT_CNT),
  (int, MISSION_ENABLE_GET_REWARD_CNT),
  (int, WEEKLY_RANK),
  (int, IS_FRIEND)) }
namespace API_user_getUserInfo { RECORD(guildInfo,
  (int, IS_JOIN_GUILD),
  (int, GUILD_ID),
  (Text, GUILD_NAME),
  (int, GUILD_REQUEST_CNT),
  (int, IS_GUILD_MASTER),
  (int, IS_SUB_GUILD_MASTER)) }
namespace API_user_getUserInfo { RECORD(charaInfo,
  (int, CHARA_ID),
  (int, ITEM_GROUP_CODE),
  (int, ITEM_CODE),
  (int, IS_AROUSAL),
  (Text, FILE_PATH)) }
namespace API_user_getUserInfo { RECORD(result,
  (Ref<API_user_getUserInfo::userInfo>, userInfo),
  (Ref<API_user_getUserInfo::guildInfo>, guildInfo),
  (List<API_user_getUserInfo::charaInfo>, formation01),
  (List<API_user_getUserInfo::charaInfo>, formation02),
  (List<API_user_getUserInfo::charaInfo>, formation03),
  (List<API_user_getUserInfo::charaInfo>, formation04),
  (int, newMessageCount),
  (int, REWARD_GET_BORDER_RANK),
  (int, AP_RECOVER_GEM_COUNT),
  (int, apRecoveryTime)) }
namespace API_user_getPartyInfo { RECORD(guardianInfo,
  (int, GUARDIAN_ID),
  (int, GUARDIAN_TYPE),
  (int, VALUE)) }
namespace API_user_getPartyInfo { RECORD(weaponInfo,
  (int, WEAPON_ID),
  (int, RANGE),
  (int, POWER)) }
namespace API_user_getPartyInfo { RECORD(shieldInfo,
  (int, SHIELD_ID),
  (int, SHILED_TYPE)) }
namespace API_user_getPartyInfo { RECORD(skillInfo,
  (int, SKILL_ID),
  (Text, SKILL_NAME),
  (int, SKILL_TYPE),
  (int, RANGE),
  (int, POWER),
  (int, ATK_COUNT),
  (int, BAD_STATUS),
  (int, PERIOD),
  (int, STAR_A),
  (int, STAR_B),
  (Text, COMMENT)) }
namespace API_user_getPartyInfo { RECORD(characterInfo,
  (int, CHARA_ID),
  (Text, CHARA_NAME),
  (Text, CHARA_IMAGE),
  (int, MAX_HP),
  (int, ATTRIBUTE),
  (int, ATK),
  (int, DEF),
  (int, SPD),
  (int, HIT),
  (int, AVOID),
  (Ref<API_user_getPartyInfo::weaponInfo>, WEAPON_INFO),
  (Ref<API_user_getPartyInfo::shieldInfo>, SHILED_INFO),
  (Ref<API_user_getPartyInfo::skillInfo>, RIGHT_SKILL_INFO),
  (Ref<API_user_getPartyInfo::skillInfo>, LEFT_SKILL_INFO)) }
namespace API_user_getPartyInfo { RECORD(partyInfo,
  (int, PARTY_ID),
  (Ref<API_user_getPartyInfo::guardianInfo>, GUARDIAN_ID),
  (Ref<API_user_getPartyInfo::characterInfo>, CHARA_1_ID),
  (Ref<API_user_getPartyInfo::characterInfo>, CHARA_2_ID),
  (Ref<API_user_getPartyInfo::characterInfo>, CHARA_3_ID),
  (Ref<API_user_getPartyInfo::characterInfo>, CHARA_4_ID),
  (Ref<API_user_getPartyInfo::characterInfo>, CHARA_5_ID)) }
namespace API_user_getPartyInfo { RECORD(result,
  (Ref<API_user_getPartyInfo::partyInfo>, PARTY_1),
  (Ref<API_user_getPartyInfo::partyInfo>, PARTY_2),
  (Ref<API_user_getPartyInfo::partyInfo>, PARTY_3)) }
namespace API_user_getMirvekPartyInfo { RECORD(guardianInfo,
  (int, GUARDIAN_ID),
  (int, GUARDIAN_TYPE),
  (int, VALUE)) }
namespace API_user_getMirvekPartyInfo { RECORD(weaponInfo,
  (int, WEAPON_ID),
  (int, RANGE),
  (int, POWER)) }
namespace API_user_getMirvekPartyInfo { RECORD(shieldInfo,
  (int, SHIELD_ID),
  (int, SHILED_TYPE)) }
namespace API_user_getMirvekPartyInfo { RECORD(skillInfo,
  (int, SKILL_ID),
  (Text, SKILL_NAME),
  (int, SKILL_TYPE),
  (int, RANGE),
  (int, POWER),
  (int, ATK_COUNT),
  (int, BAD_STATUS),
  (int, PERIOD),
  (int, STAR_A),
  (int, STAR_B),
  (Text, COMMENT)) }
namespace API_user_getMirvekPartyInfo { RECORD(characterInfo,
  (int, CHARA_ID),
  (Text, CHARA_NAME),
  (Text, CHARA_IMAGE),
  (int, MAX_HP),
  (int, ATTRIBUTE),
  (int, ATK),
  (int, DEF),
  (int, SPD),
  (int, HIT),
  (int, AVOID),
  (Ref<API_user_getMirvekPartyInfo::weaponInfo>, WEAPON_INFO),
  (Ref<API_user_getMirvekPartyInfo::shieldInfo>, SHILED_INFO),
  (Ref<API_user_getMirvekPartyInfo::skillInfo>, RIGHT_SKILL_INFO),
  (Ref<API_user_getMirvekPartyInfo::skillInfo>, LEFT_SKILL_INFO)) }
namespace API_user_getMirvekPartyInfo { RECORD(partyInfo,
  (int, PARTY_ID),
  (Ref<API_user_getMirvekPartyInfo::guardianInfo>, GUARDIAN_ID),
  (Ref<API_user_getMirvekPartyInfo::characterInfo>, CHARA_1_ID),
  (Ref<API_user_getMirvekPartyInfo::characterInfo>, CHARA_2_ID),
  (Ref<API_user_getMirvekPartyInfo::characterInfo>, CHARA_3_ID),
  (Ref<API_user_getMirvekPartyInfo::characterInfo>, CHARA_4_ID),
  (Ref<API_user_getMirvekPartyInfo::characterInfo>, CHARA_5_ID)) }
namespace API_user_getMirvekPartyInfo { RECORD(result,
  (int, STYLE),
  (Ref<API_user_getMirvekPartyInfo::partyInfo>, PARTY_1)) }
namespace API_user_getUnitInfo { RECORD(result,
  (List<API_common::charaInfo>, unitInfo)) }
namespace API_user_getClearQuestInfo { RECORD(result,
  (int, TAB_DIV),
  (int, QUEST_AREA_CODE),
  (Text, QUEST_AREA_NAME)) }
namespace API_user_getManualInfo { RECORD(result,
  (int, MANUAL_CODE),
  (int, IS_SHOWN)) }
namespace API_user_setManualInfo { RECORD(result,
  (int, MANUAL_CODE),
  (int, isSuccess)) }
