#pragma once
#include "core/records/record.hpp"

namespace API_common {
RECORD(guardianInfo, (Text, ITEM_NAME), (Text, ITEM_DETAIL), (Text, FILE_PATH), (Text, EFFECT_FILE_PATH))
}
namespace API_common {
RECORD(unitTypeGroupInfo, (int, UNIT_TYPE_CODE))
}
namespace API_common {
RECORD(skillTargetInfo, (int, SKILL_TARGET_CODE), (int, TARGET_DIV), (int, TARGET_COUNT), (int, TARGET_AREA_DIV),
       (int, SORT_DIV), (List<API_common::unitTypeGroupInfo>, UNIT_TYPE_GROUP_INFO), (int, EXTENTION_VALUE),
       (int, STATUS_ERROR_CODE), (int, ATTRIBUTE_CODE))
}
namespace API_common {
RECORD(skillEffectInfo, (int, SKILL_EFFECT_CODE), (int, SKILL_EFFECT_DIV), (int, END_TIMING_DIV), (int, END_COUNT),
       (Ref<API_common::skillTargetInfo>, SKILL_TARGET_INFO), (Ref<API_common::skillTargetInfo>, REFERENCE_TARGET_INFO),
       (int, ADD_DAMAGE), (int, DAMAGE_RATIO), (int, HIT_COUNT), (int, PARAM_1), (int, PARAM_2), (int, PARAM_3),
       (int, PARAM_4), (int, PARAM_5), (int, SPECIAL_START_COUNT))
}
namespace API_common {
RECORD(skillInfo, (int, SKILL_GROUP_CODE), (Text, SKILL_NAME), (Text, SKILL_DETAIL), (int, SKILL_DIV),
       (int, CHARGE_COUNT), (int, START_TIMING_DIV), (int, REQUIRED_SITUATION_DIV),
       (Ref<API_common::skillTargetInfo>, START_TARGET_INFO), (int, START_COUNT),
       (List<API_common::skillEffectInfo>, SKILL_EFFECT_INFO))
}
namespace API_common {
RECORD(levelUpInfo, (int, LEVEL), (int, REQUIRE_EXP), (int, HP_PLUS), (int, ATTACK_PLUS), (int, SPEED_PLUS))
}
namespace API_common {
RECORD(skinInfo, (int, ITEM_CODE), (Text, ITEM_NAME), (Text, FILE_PATH), (Text, ITEM_DETAIL), (int, OWNER_GET_DIV),
       (int, SHOP_ITEM_CODE), (int, TICKET_ITEM_CODE), (Text, TICKET_ITEM_NAME), (int, TICKET_AMOUNT),
       (int, OWNER_TICKET_AMOUNT), (Text, TICKET_UNIT_NAME), (Text, TICKET_FILE_PATH), (Text, END_DATE),
       (int, ICON_DIV))
}
namespace API_common {
RECORD(charaInfo, (int, CHARA_ID), (int, ITEM_CODE), (Text, ITEM_NAME), (int, ITEM_DIV_CODE),
       (Text, ITEM_EFFECT_DETAIL), (Text, FILE_PATH), (Text, ITEM_DETAIL), (int, RARE_RANK), (int, USE_FLG),
       (int, MAX_LEVEL), (int, LEVEL), (int, NEXT_LEVEL_EXP), (int, INTERVAL_GET_EXP), (int, TOTAL_ATTACK),
       (int, TOTAL_DEFENSE), (int, TOTAL_SPEED), (int, TOTAL_HP), (int, ATTRIBUTE_CODE), (int, COST),
       (int, VOICE_SET_NUMBER), (int, SKIN_ITEM_CODE), (int, MAIN_DECK_CODE), (int, FINE_AFFINITY_1),
       (int, FINE_AFFINITY_COST_1), (int, AFFINITY_1), (int, AFFINITY_COST_1), (int, AFFINITY_2),
       (int, AFFINITY_COST_2), (int, UNIT_TYPE_1), (int, UNIT_TYPE_2), (int, UNIT_TYPE_3), (Text, UNIT_TYPE_NAME_1),
       (Text, UNIT_TYPE_NAME_2), (Text, UNIT_TYPE_NAME_3), (int, GET_TIME),
       (Ref<API_common::guardianInfo>, GUARDIAN_INFO), (List<API_common::skillInfo>, SKILL_INFO),
       (List<API_common::levelUpInfo>, LEVEL_UP_INFO), (int, LIBRARY_NUMBER), (int, POINT_RATE), (int, OWNER_GET_DIV),
       (int, OWNER_LOCK_FLG), (List<API_common::skinInfo>, SKIN_LIST), (int, LAYOUT_COUNT))
}
namespace API_common {
RECORD(getUnitResult, (Ref<API_common::charaInfo>, charaInfo), (int, ID), (int, GET_DIV), (int, BEFORE_NEXT_LEVEL_EXP),
       (int, NEXT_LEVEL_EXP), (int, BEFORE_INTERVAL_GET_EXP), (int, INTERVAL_GET_EXP), (int, BEFORE_POINT),
       (int, GET_POINT), (int, BEFORE_LEVEL), (int, CURRENT_LEVEL), (int, ATTACK_PLUS), (int, SPEED_PLUS),
       (int, HP_PLUS), (int, BEFORE_ATTACK), (int, BEFORE_SPEED), (int, BEFORE_HP), (int, EXP_POINT),
       (Ref<API_common::skinInfo>, SKIN_INFO), (int, SKIN_GET_DIV), (int, OVER_GET_POINT), (int, OVER_EXP_POINT))
}
namespace API_common {
RECORD(itemInfo, (int, ITEM_CODE), (Text, ITEM_NAME), (Text, FILE_PATH), (int, ITEM_DIV_GROUP), (int, AMOUNT),
       (Text, UNIT_NAME), (int, OWNER_AMOUNT), (Ref<API_common::charaInfo>, charaInfo))
}
namespace API_common {
RECORD(heroLevelUpInfo, (int, HERO_ITEM_CODE), (int, LEVEL), (int, LEVEL_UP_DIV), (int, REQUIRE_EXP),
       (Text, DETAIL_TEXT), (Text, UNIT_NAME), (List<API_common::itemInfo>, REQUIRE_ITEM_LIST),
       (List<API_common::itemInfo>, REWARD_LIST))
}
namespace API_common {
RECORD(captureItemInfo, (Text, ITEM_NAME), (int, ITEM_CODE), (Text, FILE_PATH), (int, RARE_RANK), (int, COUNT),
       (int, COST), (int, CREATE_TIME), (int, REQUIRE_RATING), (int, CREATE_MAX_COUNT))
}
namespace API_common {
RECORD(userInfo, (int, USER_ID), (Text, USER_NAME), (int, FOLLOW_DIV), (Text, FOLLOW_DATE), (int, MASCOT_ID),
       (Text, ICON_FILE_PATH), (int, PVP_RATIO), (int, PERIOD), (int, WIN_COUNT), (int, LOSE_COUNT),
       (int, FIRST_NEARBY_BATTLE_FLG), (int, GYM_AGENT_POLICY))
}
namespace API_common {
RECORD(gymInfo, (int, id), (Text, name), (Text, detail), (int, policy), (Ref<API_common::userInfo>, masterInfo),
       (List<API_common::userInfo>, discipleInfo), (List<API_common::userInfo>, waitingDiscipleInfo),
       (int, gymNewRequestCount))
}
namespace API_common {
RECORD(BbsInfo, (int, MESSAGE_ID), (int, TARGET_CODE), (Text, TARGET_NAME), (int, BBS_TYPE), (Text, USER_NAME),
       (int, USER_ID), (Text, BODY), (int, GOOD_COUNT), (int, USER_GOOD_FLG), (int, FOLLOW_DIV), (int, BEST_FLG),
       (int, RECENT_FLG), (int, ENABLE_DELETE_FLG), (int, ENABLE_REPORT_FLG), (int, ENABLE_BLOCK_FLG),
       (Text, EMBLEM_FILE_PATH))
}
namespace API_common {
RECORD(battleLog, (int, TURN), (int, DECK_ORDER), (int, POSITION_CODE_0), (int, POSITION_CODE_1),
       (int, POSITION_CODE_2), (int, POSITION_CODE_3), (int, POSITION_CODE_4), (int, POSITION_CODE_5),
       (int, POSITION_CODE_6), (int, POSITION_CODE_7), (int, POSITION_CODE_8), (int, RESERVE_CODE_1),
       (int, RESERVE_CODE_2), (int, RESERVE_CODE_3), (int, RESERVE_CODE_4), (int, RESERVE_CODE_5),
       (int, RESERVE_CODE_6), (int, FORECAST_FLG), (int, F_POSITION_CODE), (int, SKIP_FLG), (int, THINK_SECONDS))
}
namespace API_common {
RECORD(talkInfo, (Text, talk_data))
}
namespace API_common {
RECORD(deliveryItemInfo, (int, ITEM_CODE), (Text, ITEM_NAME), (Text, FILE_PATH), (int, AMOUNT))
}
namespace API_common {
RECORD(deliveryRankInfo, (int, RANK), (Text, RANK_NAME), (int, REQUIRE_POINT), (int, CURRENT_FLG),
       (List<API_common::deliveryItemInfo>, deliveryItemList))
}
namespace API_common {
RECORD(deliveryInfo, (List<API_common::deliveryRankInfo>, deliveryRankList), (int, deliveryPoint),
       (Text, deliveryBannerFilePath), (Text, deliveryBannerEndDate), (Text, informationText), (Text, CURRENT_DATE),
       (Text, NEXT_DELIVERY_DATE))
}
namespace API_common {
RECORD(popUpInfo, (int, type), (int, code), (Text, webViewPath), (Text, filePath))
}
namespace API_common {
RECORD(obtainMeansDetailInfo, (Text, TEXT), (int, MEANS_ORDER), (Text, START_DATE), (Text, END_DATE))
}
namespace API_common {
RECORD(obtainMeansInfo, (int, ITEM_CODE), (Text, ITEM_NAME), (Text, FILE_PATH), (int, BG_COLOR_DIV), (Text, MEANS_TEXT),
       (List<API_common::obtainMeansDetailInfo>, obtainMeansDetailList))
}
namespace API_common {
RECORD(obtainMeansUnitInfo, (int, ITEM_CODE), (List<API_common::obtainMeansInfo>, obtainMeansList))
}
namespace API_common {
RECORD(sessionInfo, (int, USER_ID), (Text, USER_NAME), (Text, PASSWORD), (Text, CTX))
}
namespace API_common {
RECORD(errorInfo, (Text, errorTitle), (Text, errorMessage), (int, errorCode), (Text, errorUrl))
}
namespace API_common_getGlobalInfo {
RECORD(globalInfo, (Text, USER_NAME), (Text, ICON_FILE_PATH), (int, VM), (int, GEM), (int, PERIOD), (int, MAX_COST),
       (int, TOTAL_COST), (List<API_common::charaInfo>, mainDeckInfo), (Text, MASCOT_MOTION_FILE_PATH),
       (Text, MASCOT_FILE_PATH), (int, MasterryRequireExp), (int, MasterryCurrentExp),
       (int, EXPEDITION_AP_REMAINING_TIME), (int, CURRENT_EXPEDITION_AP), (int, MAX_EXPEDITION_AP),
       (int, RECOVERY_SECOND_AP), (int, toMeBBSCommentCount), (int, newMirvekCount),
       (Ref<API_common::gymInfo>, gymInfo), (int, gymNewRequestCount), (int, gymBBSCommentCount),
       (int, shopRecommendItemCount))
}
namespace API_common_getGlobalInfo {
RECORD(bannerInfo, (int, BANNER_CODE), (int, BANNER_DIV), (int, BANNER_ORDER), (Text, CATCH_COPY), (Text, FREE_TEXT),
       (Text, FILE_PATH), (Text, TRANSITION_URL), (Text, CHANGE_PAGE), (Text, CHANGE_SCREEN), (Text, OPTION),
       (Text, START_DATE), (Text, END_DATE), (int, EVENT_CODE), (int, DAYS))
}
namespace API_common_getGlobalInfo {
RECORD(getDeliveryItemInfo, (int, ITEM_CODE), (int, AMOUNT))
}
namespace API_common_getGlobalInfo {
RECORD(achievementInfo, (int, ACHIEVEMENT_ID), (Text, TITLE), (Text, DETAIL), (int, ACHIEVEMENT_DIV),
       (int, ACHIEVEMENT_VALUE), (int, ITEM_CODE), (Text, ITEM_NAME), (int, AMOUNT), (Text, FILE_PATH),
       (int, ITEM_DIV_GROUP), (int, IS_CLEAR))
}
namespace API_common_getGlobalInfo {
RECORD(stageInfo, (int, QUEST_STAGE_CODE), (Text, STAGE_NAME), (int, DIFFICULTY), (Text, LIMIT_TIME), (int, END_DATE),
       (Text, CAPTURE_NAME), (Text, CAPTURE_DETAIL), (Text, CAPTURE_FILE_PATH), (int, CAPTURE_FLG),
       (Text, REQUIRE_ITEM_NAME), (int, REQUIRE_ITEM_COUNT), (int, REQUIRE_FILE_PATH), (int, REQUIRE_ITEM_OWNER_COUNT),
       (int, CLEAR_FLG), (int, BATTLE_COUNT), (int, BEST_CLEAR_RANK), (int, OPEN_FLG),
       (List<API_common_getGlobalInfo::achievementInfo>, ACHIEVEMENT_INFO), (Text, OP_SCENARIO_ID))
}
namespace API_common_getGlobalInfo {
RECORD(battleInfo, (int, BATTLE_STATUS), (int, BATTLE_DIV), (Text, BATTLE_ID), (int, STAGE_ID), (int, VICTORY_DIV),
       (int, QUEST_VICTORY_DIV), (int, resign_flg), (Ref<API_common_getGlobalInfo::stageInfo>, stageInfo))
}
namespace API_common_getGlobalInfo {
RECORD(result, (Text, requireVersion), (int, errorCd), (Ref<API_common_getGlobalInfo::globalInfo>, globalInfo),
       (List<API_common_getGlobalInfo::bannerInfo>, bannerList),
       (List<API_common_getGlobalInfo::getDeliveryItemInfo>, getDeliveryItemList),
       (Ref<API_common_getGlobalInfo::battleInfo>, battleInfo))
}
namespace API_common_getTalkData {
RECORD(result, (Ref<API_common::errorInfo>, ErrorInfo), (List<API_common::talkInfo>, talkList))
}
