#pragma once
#include "core/records/common.hpp"
#include "core/records/record.hpp"

namespace API_quest_getMapList {
RECORD(heroInfo, (int, ITEM_CODE), (Text, ITEM_NAME), (Text, FILE_PATH))
}
namespace API_quest_getMapList {
RECORD(ticketInfo, (int, ITEM_CODE), (Text, ITEM_NAME), (Text, FILE_PATH), (int, REQUIRE_COUNT), (int, OWNER_COUNT))
}
namespace API_quest_getMapList {
RECORD(mapInfo, (int, QUEST_MAP_CODE), (Text, QUEST_MAP_NAME), (Text, CHARACTER_FILE_PATH),
       (Text, BACKGROUND_FILE_PATH), (int, REMAIN_SECOND), (int, QUEST_DIV), (int, CLEAR_DIV), (int, LOCK_DIV),
       (int, REQUIRE_RATE), (int, USER_RATE), (Text, START_DATE), (Text, END_DATE),
       (List<API_quest_getMapList::heroInfo>, ENABLE_HERO_LIST),
       (Ref<API_quest_getMapList::ticketInfo>, REQUIRE_TICKET_INFO), (int, ICON_DIV), (int, COLOR_DIV),
       (Text, WEBVIEW_URL))
}
namespace API_quest_getMapList {
RECORD(result, (List<API_quest_getMapList::mapInfo>, mapList), (List<API_common::captureItemInfo>, captureItemList),
       (List<API_common::talkInfo>, talkList))
}
namespace API_quest_getStageList {
RECORD(achievementInfo, (int, ACHIEVEMENT_ID), (Text, TITLE), (Text, DETAIL), (int, ACHIEVEMENT_DIV),
       (int, ACHIEVEMENT_VALUE), (int, ITEM_CODE), (Text, ITEM_NAME), (int, AMOUNT), (Text, FILE_PATH),
       (int, ITEM_DIV_GROUP), (int, IS_CLEAR))
}
namespace API_quest_getStageList {
RECORD(enemyAttributeInfo, (int, ATTRIBUTE_COUNT_1), (int, ATTRIBUTE_COUNT_2), (int, ATTRIBUTE_COUNT_3),
       (Text, MESSAGE), (int, TOTAL_RATING))
}
namespace API_quest_getStageList {
RECORD(bonusInfo, (int, getExpFlg), (Text, FREE_TEXT), (int, BASE_EXP), (Text, MESSAGE))
}
namespace API_quest_getStageList {
RECORD(stageInfo, (int, QUEST_STAGE_CODE), (Text, STAGE_NAME), (int, DIFFICULTY), (Text, LIMIT_TIME), (int, END_DATE),
       (Text, CAPTURE_NAME), (Text, CAPTURE_DETAIL), (Text, CAPTURE_FILE_PATH), (int, CAPTURE_FLG),
       (Ref<API_common::charaInfo>, CAPTURE_CHARA_INFO), (Text, REQUIRE_ITEM_NAME), (int, REQUIRE_ITEM_COUNT),
       (int, REQUIRE_FILE_PATH), (int, REQUIRE_ITEM_OWNER_COUNT), (int, CLEAR_FLG), (int, BATTLE_COUNT),
       (int, BEST_CLEAR_RANK), (int, OPEN_FLG), (List<API_quest_getStageList::achievementInfo>, ACHIEVEMENT_INFO),
       (Text, OP_SCENARIO_ID), (int, IS_REQUIRE_ITEM_SHOP_ENABLE), (Text, BOARD_FILE_PATH),
       (Ref<API_quest_getStageList::enemyAttributeInfo>, enemyAttributeInfo), (int, enableCaptureFlg),
       (int, CONTINUE_DISABLED_FLG), (Ref<API_quest_getStageList::bonusInfo>, BONUS_INFO), (int, COST_AP))
}
namespace API_quest_getStageList {
RECORD(result, (List<API_quest_getStageList::stageInfo>, stageList), (int, errorCd),
       (List<API_common::talkInfo>, talkList))
}
namespace API_quest_getStageList {
RECORD(awardInfo, (int, AWARD_DIV), (Text, ITEM_CODE), (Text, ITEM_NAME), (Text, FILE_PATH), (Text, AMOUNT))
}
namespace API_quest_getAreaList {
RECORD(areaInfo, (int, QUEST_AREA_CODE), (Text, QUEST_AREA_NAME), (Text, QUEST_AREA_FILE_PATH), (int, DIFFICULTY),
       (Text, END_DATE), (int, WIN_DIV), (int, LIMIT_TIME), (Text, ENEMY_NAME), (Text, MESSAGE1), (Text, MESSAGE2),
       (Text, MESSAGE3), (Text, MESSAGE4), (int, NOW_STEP), (Text, BOSS_CHARA_FILE_PATH))
}
namespace API_quest_getAreaList {
RECORD(deckInfo, (Ref<API_common::charaInfo>, charaInfo), (int, DECK_ORDER), (int, NOW_HP))
}
namespace API_quest_getAreaList {
RECORD(stageInfo, (int, QUEST_STAGE_CODE), (Text, STAGE_NAME), (Text, LIMIT_TIME), (int, END_DATE),
       (Text, CAPTURE_NAME), (Text, CAPTURE_DETAIL), (Text, CAPTURE_FILE_PATH), (int, CAPTURE_FLG),
       (Text, REQUIRE_ITEM_NAME), (int, REQUIRE_ITEM_COUNT), (int, CLEAR_FLG), (int, LIMIT_TURN),
       (int, BEST_CLEAR_RANK), (Text, BACKGROUND_FILE_PATH))
}
namespace API_quest_getAreaList {
RECORD(capturedInfo, (Ref<API_common::charaInfo>, charaInfo), (int, DECK_ORDER), (int, QUEST_ID))
}
namespace API_quest_getAreaList {
RECORD(result, (List<API_quest_getAreaList::areaInfo>, areaList), (List<API_quest_getAreaList::deckInfo>, deckInfo),
       (Ref<API_quest_getAreaList::stageInfo>, stageInfo), (int, nowTurn),
       (List<API_common::charaInfo>, capturedCharaList), (List<API_common::captureItemInfo>, captureItemList),
       (List<API_quest_getAreaList::capturedInfo>, capturedList), (int, unusedCaptureCount), (int, failedCaptureCount),
       (int, successCaptureCount))
}
namespace API_quest_startStage {
RECORD(result, (int, quest_status), (int, stage_id), (int, errorCd))
}
namespace API_quest_endGame {
RECORD(result, (int, errorCd), (int, quest_status), (int, CurrentVm), (int, CurrentGem), (int, openQuestMapCode))
}
namespace API_quest_capture {
RECORD(result, (int, errorCd), (int, successFlg), (int, chanceFlg))
}
namespace API_quest_getReward {
RECORD(releaseInfo, (int, ITEM_DIV_CODE), (Text, FILE_PATH), (Text, ITEM_NAME))
}
namespace API_quest_getReward {
RECORD(achievementInfo, (int, ACHIEVEMENT_ID), (Text, TITLE), (Text, DETAIL), (int, ACHIEVEMENT_DIV),
       (int, ACHIEVEMENT_VALUE), (int, ITEM_CODE), (Text, ITEM_NAME), (int, AMOUNT), (Text, FILE_PATH),
       (int, ITEM_DIV_GROUP), (int, IS_CLEAR))
}
namespace API_quest_getReward {
RECORD(result, (int, errorCd), (int, quest_status), (List<API_common::getUnitResult>, captureList),
       (Ref<API_quest_getReward::releaseInfo>, releaseInfo),
       (List<API_quest_getReward::achievementInfo>, achievementInfo), (int, CurrentVm), (int, CurrentGem),
       (Text, ED_SCENARIO_ID), (int, openQuestMapCode), (int, openQuestMapDivGroup), (int, enableCaptureFlg))
}
namespace API_quest_getReward {
RECORD(LEVEL_UP_INFO, (int, ATTACK_PLUS), (int, DEFENSE_PLUS), (int, SPEED_PLUS), (int, HP_PLUS), (Text, ABILITY_NAME),
       (int, ABILITY_DIV), (int, ABILITY_DETAIL))
}
namespace API_quest_getReward {
RECORD(captureInfo, (int, ITEM_CODE), (Text, ITEM_NAME), (int, RARE_RANK),
       (List<API_quest_getReward::LEVEL_UP_INFO>, LEVEL_UP_INFO), (int, UNIT_POINT), (int, FIRST_FLG),
       (int, LEVEL_UP_COUNT), (int, POINT_COUNT), (Text, FILE_PATH), (Text, ITEM_DETAIL), (int, MAX_LEVEL),
       (int, LEVEL), (int, TOTAL_ATTACK), (int, TOTAL_DEFENSE), (int, TOTAL_SPEED), (int, TOTAL_HP), (int, HIT_RANK),
       (int, AVOID_RANK), (int, ATTRIBUTE_CODE))
}
namespace API_quest_continue {
RECORD(result, (int, successFlg), (int, errorCode), (int, CurrentVm), (int, CurrentGem))
}
