#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

// Quests: maps with stages, each of one or more waves ("areas"), a battle each.
// DECK_ORDER and POSITION_CODE are explained in battle.hpp.

namespace API_quest_getMapList {
/// A call's `map_div_group`, and where a quest's pages lead back: the expeditions, or the heroes' own stories.
enum MapGroup : int { Expeditions = 1, HeroesStories };
/// `COLOR_DIV`: the frame of a map's card.
enum ColorDiv : int { PlainFrame, RedFrame, GoldFrame };
}
// Nothing reads it.
namespace API_quest_getMapList { RECORD(heroInfo,
  (int, ITEM_CODE),
  (Text, ITEM_NAME),
  (Text, FILE_PATH)) }
// The card shows how many of these he has. Only ITEM_NAME and OWNER_COUNT are read.
namespace API_quest_getMapList { RECORD(ticketInfo,
  (int, ITEM_CODE),
  (Text, ITEM_NAME), // "Vm": the good is stars
  (Text, FILE_PATH),
  (int, REQUIRE_COUNT),
  (int, OWNER_COUNT)) }
namespace API_quest_getMapList { RECORD(mapInfo,
  (int, QUEST_MAP_CODE),
  (Text, QUEST_MAP_NAME),
  (Text, CHARACTER_FILE_PATH), // the unit on its card: IX_full
  (Text, BACKGROUND_FILE_PATH), // IX_battle
  (int, REMAIN_SECOND), // seconds until it closes; -1: it stays open. Left out it has closed
  (int, QUEST_DIV), // nothing reads it, nor CLEAR_DIV
  (int, CLEAR_DIV),
  (int, LOCK_DIV), // 1: it is open
  (int, REQUIRE_RATE), // the least rating, in tenths: shown in place of the tickets
  (int, USER_RATE), // nothing reads this and the next three
  (Text, START_DATE),
  (Text, END_DATE),
  (List<API_quest_getMapList::heroInfo>, ENABLE_HERO_LIST),
  (Ref<API_quest_getMapList::ticketInfo>, REQUIRE_TICKET_INFO),
  (int, ICON_DIV), // the mark on its card: 1 a story, 2 a festival, 3 a trial, 4 a lesson
  (int, COLOR_DIV), // ColorDiv
  (Text, WEBVIEW_URL)) } // a page about it: the whole address
namespace API_quest_getMapList { RECORD(result,
  (List<API_quest_getMapList::mapInfo>, mapList),
  (List<API_common::captureItemInfo>, captureItemList), // nothing reads it
  (List<API_common::talkInfo>, talkList)) } // the first is played above the list
namespace API_quest_getStageList {
/// `ITEM_DIV_GROUP` of a mission's reward. Only skins differ: the stage shows who wears it.
enum ItemDivGroup : int { SkinGroup = 64 };
}
// A mission of the stage, and what it brings.
namespace API_quest_getStageList { RECORD(achievementInfo,
  (int, ACHIEVEMENT_ID), // nothing reads it, nor TITLE
  (Text, TITLE),
  (Text, DETAIL), // the task in words
  (int, ACHIEVEMENT_DIV), // nothing reads it, nor ACHIEVEMENT_VALUE
  (int, ACHIEVEMENT_VALUE),
  (int, ITEM_CODE),
  (Text, ITEM_NAME),
  (int, AMOUNT),
  (Text, FILE_PATH),
  (int, ITEM_DIV_GROUP), // ItemDivGroup
  (int, IS_CLEAR)) } // API_common::CLEAR_TIMING
// The opponents of all its waves. A number below 0 is shown as "?".
namespace API_quest_getStageList { RECORD(enemyAttributeInfo,
  (int, ATTRIBUTE_COUNT_1), // stones
  (int, ATTRIBUTE_COUNT_2), // scissors
  (int, ATTRIBUTE_COUNT_3), // papers
  (Text, MESSAGE), // advice
  (int, TOTAL_RATING)) } // in stars, up to 5
namespace API_quest_getStageList { RECORD(bonusInfo,
  (int, getExpFlg), // a win brings Exp: that is shown, with MESSAGE, and else FREE_TEXT
  (Text, FREE_TEXT),
  (int, BASE_EXP), // of a win. With the premium pass the page shows it doubled
  (Text, MESSAGE)) }
namespace API_quest_getStageList { RECORD(stageInfo,
  (int, QUEST_STAGE_CODE), // its map's code, and two digits
  (Text, STAGE_NAME),
  (int, DIFFICULTY), // shown as it is
  (Text, LIMIT_TIME), // nothing reads this and the next four
  (int, END_DATE),
  (Text, CAPTURE_NAME),
  (Text, CAPTURE_DETAIL),
  (Text, CAPTURE_FILE_PATH),
  (int, CAPTURE_FLG), // he has caught CAPTURE_CHARA_INFO here before
  (Ref<API_common::charaInfo>, CAPTURE_CHARA_INFO), // who can be caught
  (Text, REQUIRE_ITEM_NAME), // what entering takes, besides COST_AP
  (int, REQUIRE_ITEM_COUNT), // 0: nothing
  (int, REQUIRE_FILE_PATH), // a number here: 901 and 902 are the tickets
  (int, REQUIRE_ITEM_OWNER_COUNT), // he has so many
  (int, CLEAR_FLG), // nothing reads this and the next two
  (int, BATTLE_COUNT),
  (int, BEST_CLEAR_RANK),
  (int, OPEN_FLG), // else it is locked
  (List<API_quest_getStageList::achievementInfo>, ACHIEVEMENT_INFO),
  (Text, OP_SCENARIO_ID), // the story told before it, for common/getTalkData
  (int, IS_REQUIRE_ITEM_SHOP_ENABLE), // who lacks tickets is sent to the shop
  (Text, BOARD_FILE_PATH), // another look of its card: X itself
  (Ref<API_quest_getStageList::enemyAttributeInfo>, enemyAttributeInfo),
  (int, enableCaptureFlg), // nothing reads it here
  (int, CONTINUE_DISABLED_FLG), // who loses can't try again for gems
  (Ref<API_quest_getStageList::bonusInfo>, BONUS_INFO),
  (int, COST_AP)) }
namespace API_quest_getStageList { RECORD(result,
  (List<API_quest_getStageList::stageInfo>, stageList),
  (int, errorCd), // COST_OVER (API_chara_setMainDeck)
  (List<API_common::talkInfo>, talkList)) } // the first is played above the list
// Nothing has it.
namespace API_quest_getStageList { RECORD(awardInfo,
  (int, AWARD_DIV),
  (Text, ITEM_CODE),
  (Text, ITEM_NAME),
  (Text, FILE_PATH),
  (Text, AMOUNT)) }
// A wave. What is left out here, getBattleInfo tells.
namespace API_quest_getAreaList { RECORD(areaInfo,
  (int, QUEST_AREA_CODE), // not 0
  (Text, QUEST_AREA_NAME), // nothing reads what lies between this and NOW_STEP
  (Text, QUEST_AREA_FILE_PATH),
  (int, DIFFICULTY),
  (Text, END_DATE),
  (int, WIN_DIV),
  (int, LIMIT_TIME),
  (Text, ENEMY_NAME),
  (Text, MESSAGE1),
  (Text, MESSAGE2),
  (Text, MESSAGE3),
  (Text, MESSAGE4),
  (int, NOW_STEP), // 1: it is the next one
  (Text, BOSS_CHARA_FILE_PATH)) } // its boss's picture: a whole resource id
namespace API_quest_getAreaList { RECORD(deckInfo,
  (Ref<API_common::charaInfo>, charaInfo),
  (int, DECK_ORDER),
  (int, NOW_HP)) } // 0: it has fallen
// Only LIMIT_TURN and BACKGROUND_FILE_PATH are read.
namespace API_quest_getAreaList { RECORD(stageInfo,
  (int, QUEST_STAGE_CODE),
  (Text, STAGE_NAME),
  (Text, LIMIT_TIME),
  (int, END_DATE),
  (Text, CAPTURE_NAME),
  (Text, CAPTURE_DETAIL),
  (Text, CAPTURE_FILE_PATH),
  (int, CAPTURE_FLG),
  (Text, REQUIRE_ITEM_NAME),
  (int, REQUIRE_ITEM_COUNT),
  (int, CLEAR_FLG),
  (int, LIMIT_TURN), // for all its waves; 0: no limit
  (int, BEST_CLEAR_RANK),
  (Text, BACKGROUND_FILE_PATH)) } // the place: IX_step
// Nothing reads it.
namespace API_quest_getAreaList { RECORD(capturedInfo,
  (Ref<API_common::charaInfo>, charaInfo),
  (int, DECK_ORDER),
  (int, QUEST_ID)) }
// How the attempt stands, before each wave.
namespace API_quest_getAreaList { RECORD(result,
  (List<API_quest_getAreaList::areaInfo>, areaList),
  (List<API_quest_getAreaList::deckInfo>, deckInfo),
  (Ref<API_quest_getAreaList::stageInfo>, stageInfo),
  (int, nowTurn), // that earlier waves took
  (List<API_common::charaInfo>, capturedCharaList), // caught so far
  (List<API_common::captureItemInfo>, captureItemList), // nothing reads it, nor capturedList
  (List<API_quest_getAreaList::capturedInfo>, capturedList),
  (int, unusedCaptureCount), // the bottles: left,
  (int, failedCaptureCount), // thrown in vain,
  (int, successCaptureCount)) } // and full
namespace API_quest_startStage { RECORD(result,
  (int, quest_status), // nothing reads it here
  (int, stage_id), // of this attempt: getBattleInfo and getReward are asked by it
  (int, errorCd)) } // COST_OVER (API_chara_setMainDeck)
// A wave has ended, won or lost.
namespace API_quest_endGame { RECORD(result,
  (int, errorCd), // not 0: it is sent again
  (int, quest_status), // BATTLE_STATUS of getGlobalInfo: where he goes on
  (int, CurrentVm), // nothing reads this and the next two
  (int, CurrentGem),
  (int, openQuestMapCode)) }
// A bottle was thrown.
namespace API_quest_capture { RECORD(result,
  (int, errorCd), // not 0: it is sent again
  (int, successFlg), // it has caught the unit
  (int, chanceFlg)) } // else: it was close
// Who has come free by this clear: a hero, or a disciple.
namespace API_quest_getReward { RECORD(releaseInfo,
  (int, ITEM_DIV_CODE), // API_common::HERO, or else a disciple's
  (Text, FILE_PATH), // IX_detail
  (Text, ITEM_NAME)) }
// As in getStageList, but nothing reads ITEM_CODE and ITEM_DIV_GROUP.
namespace API_quest_getReward { RECORD(achievementInfo,
  (int, ACHIEVEMENT_ID),
  (Text, TITLE),
  (Text, DETAIL),
  (int, ACHIEVEMENT_DIV),
  (int, ACHIEVEMENT_VALUE),
  (int, ITEM_CODE),
  (Text, ITEM_NAME),
  (int, AMOUNT),
  (Text, FILE_PATH),
  (int, ITEM_DIV_GROUP),
  (int, IS_CLEAR)) }
namespace API_quest_getReward { RECORD(result,
  (int, errorCd), // not 0: CurrentVm and CurrentGem don't count
  (int, quest_status), // nothing reads it here
  (List<API_common::getUnitResult>, captureList), // who was caught
  (Ref<API_quest_getReward::releaseInfo>, releaseInfo),
  (List<API_quest_getReward::achievementInfo>, achievementInfo),
  (int, CurrentVm), // his stars now
  (int, CurrentGem),
  (Text, ED_SCENARIO_ID), // the story told behind it, for common/getTalkData
  (int, openQuestMapCode), // the map to which he returns
  (int, openQuestMapDivGroup), // its MapGroup
  (int, enableCaptureFlg)) } // captureList is shown, even if it is empty
// Nothing has these two.
namespace API_quest_getReward { RECORD(LEVEL_UP_INFO,
  (int, ATTACK_PLUS),
  (int, DEFENSE_PLUS),
  (int, SPEED_PLUS),
  (int, HP_PLUS),
  (Text, ABILITY_NAME),
  (int, ABILITY_DIV),
  (int, ABILITY_DETAIL)) }
namespace API_quest_getReward { RECORD(captureInfo,
  (int, ITEM_CODE),
  (Text, ITEM_NAME),
  (int, RARE_RANK),
  (List<API_quest_getReward::LEVEL_UP_INFO>, LEVEL_UP_INFO),
  (int, UNIT_POINT),
  (int, FIRST_FLG),
  (int, LEVEL_UP_COUNT),
  (int, POINT_COUNT),
  (Text, FILE_PATH),
  (Text, ITEM_DETAIL),
  (int, MAX_LEVEL),
  (int, LEVEL),
  (int, TOTAL_ATTACK),
  (int, TOTAL_DEFENSE),
  (int, TOTAL_SPEED),
  (int, TOTAL_HP),
  (int, HIT_RANK),
  (int, AVOID_RANK),
  (int, ATTRIBUTE_CODE)) }
// He tries a lost wave again, for gems.
namespace API_quest_continue { RECORD(result,
  (int, successFlg), // it is paid. Else he lacks gems
  (int, errorCode), // nothing reads this and the next two
  (int, CurrentVm),
  (int, CurrentGem)) }
