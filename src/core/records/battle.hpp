#pragma once
#include "core/records/common.hpp"
#include "core/records/record.hpp"

namespace API_battle_getBattleInfo {
RECORD(areaInfo, (Text, QUEST_AREA_CODE), (Text, QUEST_AREA_NAME), (Text, QUEST_AREA_FILE_PATH),
       (Text, QUEST_AREA_EFFECT_PATH), (int, WIN_DIV), (int, TURN), (int, LIMIT_TIME), (int, DISP_AREA_STEP),
       (int, MAX_AREA_STEP), (int, AMBIENT_R), (int, AMBIENT_G), (int, AMBIENT_B))
}
namespace API_battle_getBattleInfo {
RECORD(FIELD_DROP_INFO, (int, BATTLE_FIELD_CODE), (int, DROP_ID), (int, ITEM_CODE), (Text, ITEM_NAME),
       (int, EFFECT_TYPE), (int, EFFECT_VALUE), (int, DROP_RATE), (Text, FILE_PATH))
}
namespace API_battle_getBattleInfo {
RECORD(fieldInfo, (int, BATTLE_FIELD_CODE), (Text, FIELD_NAME), (Text, FIELD_DETAIL), (Text, FIELD_FILE_PATH),
       (int, ATTRIBUTE_CODE), (int, FIELD_TYPE), (int, FIELD_TYPE_VALUE),
       (List<API_battle_getBattleInfo::FIELD_DROP_INFO>, FIELD_DROP_INFO),
       (List<API_battle_getBattleInfo::FIELD_DROP_INFO>, FIELD_ITEM_LIST), (int, CHOICE_LIMIT_SECOND),
       (int, MODEL_INDEX), (Text, BGM_FILE_PATH), (int, SPECIAL_RULE_FLG))
}
namespace API_battle_getBattleInfo {
RECORD(deckInfo, (Ref<API_common::charaInfo>, charaInfo), (int, DECK_ORDER), (int, POSITION_CODE), (int, NOW_HP),
       (int, BOSS_FLG), (int, CAPTURE_DIFFICULTY), (int, CAPTURE_FLG), (int, OWNER_GET_FLG))
}
namespace API_battle_getBattleInfo {
RECORD(logicInfo, (int, PHASE_DIV), (int, THINK_RANK), (int, SET_DAMAGE), (int, GET_DAMAGE), (int, ITEM_BUFF),
       (int, ITEM_DEBUFF), (int, ITEM_HEAL), (int, ITEM_SKILL), (int, SKILL_GET_BUFF), (int, SKILL_GET_DEBUFF),
       (int, SKILL_GET_HEAL), (int, SKILL_SET_DEBUFF), (int, FILL_PANEL), (int, DONT_MOVE), (int, MOVE_HORIZONTAL),
       (int, MOVE_VERTICAL), (int, DOWN_ENEMY), (int, DOWN_ALLY), (int, DOWN_MY_HERO), (int, DOWN_ENEMY_HERO))
}
namespace API_battle_getBattleInfo {
RECORD(playerInfo, (int, USER_ID), (Text, USER_NAME), (Text, EMBLEM_DATA),
       (List<API_battle_getBattleInfo::logicInfo>, LOGIC_DATA),
       (List<API_battle_getBattleInfo::logicInfo>, LOGIC_DATA_READ), (int, SELECT_JUDGE_RANGE),
       (int, READ_SELECT_JUDGE_RANGE), (int, THINK_RANK), (int, GAMBLER_RATE), (Text, CHARA_NAME),
       (Text, MASCOT_MOTION_FILE_PATH), (Text, MASCOT_FILE_PATH), (int, NPC_FLG))
}
namespace API_battle_getBattleInfo {
RECORD(captureItemInfo, (Text, ITEM_NAME), (int, ITEM_CODE), (Text, FILE_PATH), (int, RARE_RANK),
       (int, ITEM_EASE_CAUGHT), (int, COUNT))
}
namespace API_battle_getBattleInfo {
RECORD(position, (int, DECK_ORDER), (int, CHARA_ID), (int, POSITION_CODE))
}
namespace API_battle_getBattleInfo {
RECORD(capturedInfo, (Ref<API_common::charaInfo>, charaInfo), (int, DECK_ORDER), (int, QUEST_ID))
}
namespace API_battle_getBattleInfo {
RECORD(unitTypeInfo, (int, UNIT_TYPE), (Text, UNIT_TYPE_NAME), (Text, UNIT_TYPE_FILE_PATH))
}
namespace API_battle_getBattleInfo {
RECORD(result, (Ref<API_battle_getBattleInfo::areaInfo>, areaInfo), (int, lastTurn),
       (Ref<API_battle_getBattleInfo::fieldInfo>, fieldInfo), (int, battleId),
       (List<API_battle_getBattleInfo::deckInfo>, deckInfo), (Ref<API_battle_getBattleInfo::playerInfo>, myInfo),
       (Ref<API_battle_getBattleInfo::playerInfo>, enemyPlayerInfo),
       (List<API_battle_getBattleInfo::deckInfo>, enemyDeckInfo),
       (List<API_battle_getBattleInfo::captureItemInfo>, captureItemInfo),
       (List<API_battle_getBattleInfo::position>, lastDeckInfo), (int, continue_cost), (int, quest_div), (int, rndSeed),
       (List<API_battle_getBattleInfo::capturedInfo>, capturedList), (int, openQuestMapCode),
       (int, openQuestMapDivGroup), (List<API_common::battleLog>, myBattleLog),
       (List<API_common::battleLog>, enemyBattleLog), (List<API_battle_getBattleInfo::unitTypeInfo>, unitTypeList),
       (int, autoDiv), (int, enableCaptureFlg), (int, battleMapCode), (int, CONTINUE_DISABLED_FLG),
       (Ref<API_common::heroLevelUpInfo>, heroLevelUpInfo), (List<API_common::skillInfo>, SKILL_INFO))
}
namespace API_battle_addUnitExp {
RECORD(heroResultInfo, (Ref<API_common::charaInfo>, charaInfo), (Ref<API_common::heroLevelUpInfo>, heroLevelUpInfo),
       (int, GET_EXP))
}
namespace API_battle_addUnitExp {
RECORD(unitResultInfo, (Ref<API_common::charaInfo>, charaInfo), (int, BEFORE_NEXT_LEVEL_EXP), (int, NEXT_LEVEL_EXP),
       (int, BEFORE_INTERVAL_GET_EXP), (int, INTERVAL_GET_EXP), (int, BEFORE_LEVEL), (int, CURRENT_LEVEL),
       (int, BEFORE_ATTACK), (int, BEFORE_SPEED), (int, BEFORE_HP), (int, ATTACK_PLUS), (int, SPEED_PLUS),
       (int, HP_PLUS), (int, GET_EXP))
}
namespace API_battle_addUnitExp {
RECORD(gaugeScaleInfo, (int, VALUE), (int, GET_EXP))
}
namespace API_battle_addUnitExp {
RECORD(bonusInfo, (int, ENABLED_FLG), (int, OPERATOR), (int, VALUE),
       (List<API_battle_addUnitExp::gaugeScaleInfo>, gaugeScaleList), (int, deckAffinityUnitRatio),
       (int, deckAffinityUnitCost), (int, deckTotalCost))
}
namespace API_battle_addUnitExp {
RECORD(result, (Ref<API_battle_addUnitExp::heroResultInfo>, heroResultInfo),
       (List<API_battle_addUnitExp::unitResultInfo>, unitResultList), (int, baseGetExp),
       (Ref<API_battle_addUnitExp::bonusInfo>, winBonusInfo),
       (Ref<API_battle_addUnitExp::bonusInfo>, affinityBonusInfo),
       (Ref<API_battle_addUnitExp::bonusInfo>, premiumBonusInfo), (int, actionDisabledFlg), (int, resultDiv),
       (Text, resultText), (Text, bonusFreeText))
}
namespace API_battle_getStageInfo {
RECORD(heroInfo, (int, ITEM_CODE), (int, SELECT_DIV))
}
namespace API_battle_getStageInfo {
RECORD(result, (List<API_battle_getStageInfo::heroInfo>, SELECT_HERO_LIST), (int, BATTLE_DIV_GROUP))
}
namespace API_battle_setFormation {
RECORD(result, (int, successFlg), (int, errorCd))
}
