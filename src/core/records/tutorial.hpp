#pragma once
#include "core/records/battle.hpp"
#include "core/records/common.hpp"
#include "core/records/gacha.hpp"
#include "core/records/quest.hpp"
#include "core/records/record.hpp"
#include "core/records/user.hpp"

namespace API_tutorial_manageIntroQuest {
RECORD(panelStatusInfo, (int, POSITION_CODE), (int, STATUS))
}
namespace API_tutorial_manageIntroQuest {
RECORD(itemPositionInfo, (int, POSITION_CODE), (int, ITEM_CODE))
}
namespace API_tutorial_manageIntroQuest {
RECORD(result, (Ref<API_quest_getAreaList::stageInfo>, stageInfo), (List<API_quest_getAreaList::areaInfo>, areaList),
       (List<API_quest_getAreaList::deckInfo>, questDeckInfo), (Ref<API_battle_getBattleInfo::areaInfo>, areaInfo),
       (int, lastTurn), (Ref<API_battle_getBattleInfo::fieldInfo>, fieldInfo),
       (List<API_battle_getBattleInfo::deckInfo>, battleDeckInfo), (Ref<API_battle_getBattleInfo::playerInfo>, myInfo),
       (Ref<API_battle_getBattleInfo::playerInfo>, enemyPlayerInfo),
       (List<API_battle_getBattleInfo::deckInfo>, enemyDeckInfo),
       (List<API_battle_getBattleInfo::captureItemInfo>, captureItemInfo),
       (List<API_battle_getBattleInfo::position>, lastDeckInfo), (Text, hintTitle), (Text, hintMessage),
       (List<API_tutorial_manageIntroQuest::panelStatusInfo>, panelStatusList),
       (List<API_tutorial_manageIntroQuest::panelStatusInfo>, enemyPanelStatusList),
       (List<API_tutorial_manageIntroQuest::itemPositionInfo>, itemPositionList),
       (List<API_tutorial_manageIntroQuest::itemPositionInfo>, enemyItemPositionList), (int, crossFireGauge),
       (int, enemyCrossFireGauge), (int, quest_status), (List<API_common::getUnitResult>, captureList),
       (int, CurrentVm), (int, CurrentGem), (List<API_quest_getReward::achievementInfo>, achievementInfo),
       (int, openQuestMapCode), (Text, ED_SCENARIO_ID), (List<API_battle_getBattleInfo::unitTypeInfo>, unitTypeList),
       (int, autoDiv), (int, enableCaptureFlg), (int, openQuestMapDivGroup))
}
namespace API_tutorial_manageProgress {
RECORD(result, (Ref<API_battle_getBattleInfo::areaInfo>, areaInfo), (int, lastTurn),
       (Ref<API_battle_getBattleInfo::fieldInfo>, fieldInfo),
       (List<API_battle_getBattleInfo::deckInfo>, battleDeckInfo), (Ref<API_battle_getBattleInfo::playerInfo>, myInfo),
       (Ref<API_battle_getBattleInfo::playerInfo>, enemyPlayerInfo),
       (List<API_battle_getBattleInfo::deckInfo>, enemyDeckInfo),
       (List<API_battle_getBattleInfo::captureItemInfo>, captureItemInfo),
       (List<API_battle_getBattleInfo::position>, lastDeckInfo), (List<API_user_mainPage::createInfo>, createList),
       (List<API_common::captureItemInfo>, captureItemList), (List<API_user_mainPage::presentInfo>, presentList),
       (int, maxExtensionCreateCnt), (int, missionClearCnt), (int, infoCount),
       (List<API_user_mainPage::mapInfo>, questMapList), (List<API_user_mainPage::dalvoraInfo>, dalvoraList),
       (Text, PREMIUM_DATE), (List<API_user_mainPage::miniCharaInfo>, miniCharaInfoList),
       (Ref<API_user_mainPage::menuInfo>, MenuInfo), (List<API_quest_getMapList::mapInfo>, mapList),
       (List<API_quest_getStageList::stageInfo>, stageList), (List<API_quest_getAreaList::areaInfo>, areaList),
       (List<API_quest_getAreaList::deckInfo>, questDeckInfo), (Ref<API_quest_getAreaList::stageInfo>, stageInfo),
       (int, errorCode), (int, quest_status), (List<API_common::getUnitResult>, captureList), (int, CurrentVm),
       (int, CurrentGem), (List<API_gacha_getList::gachaPage>, gachaPageList),
       (List<API_gacha_getList::ticketInfo>, ticketItemList), (List<API_common::getUnitResult>, gachaResult),
       (int, totalCount), (Ref<API_common::getUnitResult>, LevelUpInfo),
       (List<API_battle_getBattleInfo::unitTypeInfo>, unitTypeList), (int, autoDiv), (int, enableCaptureFlg),
       (int, quest_div), (List<API_common::talkInfo>, talkList))
}
