#pragma once
#include "core/records/record.hpp"
#include "core/records/battle.hpp"
#include "core/records/common.hpp"
#include "core/records/gacha.hpp"
#include "core/records/quest.hpp"
#include "core/records/user.hpp"

// In the tutorial and in lessons one answer has what several other calls would tell, under their fields' names. A
// battle comes whole, without an id, and with both sides placed.

// A panel that is painted from the start.
namespace API_tutorial_manageIntroQuest { RECORD(panelStatusInfo,
  (int, POSITION_CODE),
  (int, STATUS)) } // 1, or it isn't
// An item that lies there from the start.
namespace API_tutorial_manageIntroQuest { RECORD(itemPositionInfo,
  (int, POSITION_CODE),
  (int, ITEM_CODE)) } // one of the field's FIELD_ITEM_LIST
// A lesson: the call's `pid` is a LessonStep (core/tutorial_plan.hpp), `area_code` the stage's code and "01". BATTLE
// wants the battle, from `areaInfo` to `enemyCrossFireGauge`, and RESULT what quest/getReward tells.
namespace API_tutorial_manageIntroQuest { RECORD(result,
  (Ref<API_quest_getAreaList::stageInfo>, stageInfo), // nothing reads this and the next two
  (List<API_quest_getAreaList::areaInfo>, areaList),
  (List<API_quest_getAreaList::deckInfo>, questDeckInfo),
  (Ref<API_battle_getBattleInfo::areaInfo>, areaInfo),
  (int, lastTurn), // nothing reads it
  (Ref<API_battle_getBattleInfo::fieldInfo>, fieldInfo),
  (List<API_battle_getBattleInfo::deckInfo>, battleDeckInfo), // getBattleInfo's deckInfo: who has a panel takes part
  (Ref<API_battle_getBattleInfo::playerInfo>, myInfo),
  (Ref<API_battle_getBattleInfo::playerInfo>, enemyPlayerInfo),
  (List<API_battle_getBattleInfo::deckInfo>, enemyDeckInfo),
  (List<API_battle_getBattleInfo::captureItemInfo>, captureItemInfo),
  (List<API_battle_getBattleInfo::position>, lastDeckInfo), // nothing reads it
  (Text, hintTitle), // the task, told before the first turn
  (Text, hintMessage),
  (List<API_tutorial_manageIntroQuest::panelStatusInfo>, panelStatusList),
  (List<API_tutorial_manageIntroQuest::panelStatusInfo>, enemyPanelStatusList),
  (List<API_tutorial_manageIntroQuest::itemPositionInfo>, itemPositionList),
  (List<API_tutorial_manageIntroQuest::itemPositionInfo>, enemyItemPositionList),
  (int, crossFireGauge), // not 0: it is full from the start
  (int, enemyCrossFireGauge),
  (int, quest_status),
  (List<API_common::getUnitResult>, captureList),
  (int, CurrentVm),
  (int, CurrentGem),
  (List<API_quest_getReward::achievementInfo>, achievementInfo),
  (int, openQuestMapCode),
  (Text, ED_SCENARIO_ID),
  (List<API_battle_getBattleInfo::unitTypeInfo>, unitTypeList),
  (int, autoDiv), // nothing reads it
  (int, enableCaptureFlg), // of the battle: he can throw bottles; of the result: captureList is shown
  (int, openQuestMapDivGroup)) }
// A step of the tutorial: the call's `pid` is a TutorialPlan::STEP (core/tutorial_plan.hpp). The client keeps the step,
// and may ask for any again. server/town/quest/tutorial.cpp has what each one wants.
namespace API_tutorial_manageProgress { RECORD(result,
  (Ref<API_battle_getBattleInfo::areaInfo>, areaInfo), // a battle, as in manageIntroQuest
  (int, lastTurn),
  (Ref<API_battle_getBattleInfo::fieldInfo>, fieldInfo),
  (List<API_battle_getBattleInfo::deckInfo>, battleDeckInfo),
  (Ref<API_battle_getBattleInfo::playerInfo>, myInfo),
  (Ref<API_battle_getBattleInfo::playerInfo>, enemyPlayerInfo),
  (List<API_battle_getBattleInfo::deckInfo>, enemyDeckInfo),
  (List<API_battle_getBattleInfo::captureItemInfo>, captureItemInfo),
  (List<API_battle_getBattleInfo::position>, lastDeckInfo), // S0100_ELECTION: where the first two stand
  (List<API_user_mainPage::createInfo>, createList), // user/mainPage
  (List<API_common::captureItemInfo>, captureItemList),
  (List<API_user_mainPage::presentInfo>, presentList),
  (int, maxExtensionCreateCnt),
  (int, missionClearCnt),
  (int, infoCount),
  (List<API_user_mainPage::mapInfo>, questMapList),
  (List<API_user_mainPage::dalvoraInfo>, dalvoraList),
  (Text, PREMIUM_DATE),
  (List<API_user_mainPage::miniCharaInfo>, miniCharaInfoList),
  (Ref<API_user_mainPage::menuInfo>, MenuInfo),
  (List<API_quest_getMapList::mapInfo>, mapList), // quest/getMapList
  (List<API_quest_getStageList::stageInfo>, stageList), // quest/getStageList
  (List<API_quest_getAreaList::areaInfo>, areaList), // quest/getAreaList
  (List<API_quest_getAreaList::deckInfo>, questDeckInfo), // its deckInfo
  (Ref<API_quest_getAreaList::stageInfo>, stageInfo),
  (int, errorCode),
  (int, quest_status), // quest/getReward
  (List<API_common::getUnitResult>, captureList),
  (int, CurrentVm),
  (int, CurrentGem),
  (List<API_gacha_getList::gachaPage>, gachaPageList), // gacha/getList
  (List<API_gacha_getList::ticketInfo>, ticketItemList),
  (List<API_common::getUnitResult>, gachaResult), // gacha/execute
  (int, totalCount), // of the draw; 0: he has drawn before, and the step is passed over
  (Ref<API_common::getUnitResult>, LevelUpInfo), // chara/selectOverlapProcessing
  (List<API_battle_getBattleInfo::unitTypeInfo>, unitTypeList),
  (int, autoDiv), // nothing reads it
  (int, enableCaptureFlg),
  (int, quest_div), // API_battle_getBattleInfo::QuestDiv
  (List<API_common::talkInfo>, talkList)) } // quest/getStageList
