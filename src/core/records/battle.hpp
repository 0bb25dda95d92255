#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

// What a battle is made of, and the experience that it brings.
// DECK_ORDER is a unit's number in its side's deck, from 1; each number is there once. POSITION_CODE is a panel of its
// side, 0 to 8, row by row from the front, or its place on the bench: -1, -2 …

namespace API_battle_getBattleInfo {
/// A call's `battle_div`.
enum BattleDiv : int { QuestBattle = 1, VersusBattle, WatchedBattle, StageBattle };
}
// The wave, or the one battle that there is.
namespace API_battle_getBattleInfo { RECORD(areaInfo,
  (Text, QUEST_AREA_CODE), // nothing reads it
  (Text, QUEST_AREA_NAME), // a made stage's title goes on from here to its result
  (Text, QUEST_AREA_FILE_PATH), // the place: IX_battle
  (Text, QUEST_AREA_EFFECT_PATH), // what moves before it: X itself
  (int, WIN_DIV), // MGDef::VICTORY_CONDITIONS. Without one there is no battle
  (int, TURN), // the last one; 0: no limit
  (int, LIMIT_TIME), // nothing reads it
  (int, DISP_AREA_STEP), // which wave of MAX_AREA_STEP: after the last one it says so
  (int, MAX_AREA_STEP),
  (int, AMBIENT_R), // light on the field: 256 is full, as are three zeros
  (int, AMBIENT_G),
  (int, AMBIENT_B)) }
// An item that can lie on the field.
namespace API_battle_getBattleInfo { RECORD(FIELD_DROP_INFO,
  (int, BATTLE_FIELD_CODE), // nothing reads it, nor DROP_ID
  (int, DROP_ID),
  (int, ITEM_CODE),
  (Text, ITEM_NAME), // nothing reads it
  (int, EFFECT_TYPE), // MGDef::ITEM_TYPE
  (int, EFFECT_VALUE), // in HP, attack, charges, or tenths of speed
  (int, DROP_RATE), // a turn's chance: 10000 is always. It falls on both fields
  (Text, FILE_PATH)) }
namespace API_battle_getBattleInfo { RECORD(fieldInfo,
  (int, BATTLE_FIELD_CODE), // nothing reads it, nor FIELD_NAME
  (Text, FIELD_NAME),
  (Text, FIELD_DETAIL), // the special rule in words
  (Text, FIELD_FILE_PATH), // nothing reads it, nor ATTRIBUTE_CODE
  (int, ATTRIBUTE_CODE),
  (int, FIELD_TYPE), // MGDef::FIELD_EFFECT: what FIELD_TYPE_VALUE multiplies
  (int, FIELD_TYPE_VALUE),
  (List<API_battle_getBattleInfo::FIELD_DROP_INFO>, FIELD_DROP_INFO), // what falls by itself
  (List<API_battle_getBattleInfo::FIELD_DROP_INFO>, FIELD_ITEM_LIST), // what skills and lessons can put there
  (int, CHOICE_LIMIT_SECOND), // 0: no limit. Against a player turnWait's `remainTime` counts
  (int, MODEL_INDEX), // the slabs' model, RES_ID_MDLFLOOR001_1_FIX; 1 for one that there isn't
  (Text, BGM_FILE_PATH), // a sound: X itself; "": the music of the battle's kind
  (int, SPECIAL_RULE_FLG)) } // a button shows FIELD_DETAIL
namespace API_battle_getBattleInfo { RECORD(deckInfo,
  (Ref<API_common::charaInfo>, charaInfo),
  (int, DECK_ORDER),
  (int, POSITION_CODE), // of opponents, and in lessons of his own. Else he places those; versus: see formationWait
  (int, NOW_HP), // 0: it has fallen in an earlier wave
  (int, BOSS_FLG),
  (int, CAPTURE_DIFFICULTY), // on the scale of ITEM_EASE_CAUGHT: 10 is easy, 50 hard
  (int, CAPTURE_FLG), // it can be caught
  (int, OWNER_GET_FLG)) } // he has such a unit
// How the computer weighs a move, where that differs from its usual way (battle/model/mg_ai_logic.cpp). Each number is
// added to the usual weight, in percent; whole hundreds count.
namespace API_battle_getBattleInfo { RECORD(logicInfo,
  (int, PHASE_DIV), // in which situation: 23 with two units of its own on the field against three
  (int, THINK_RANK), // nothing reads it
  (int, SET_DAMAGE), // what it deals
  (int, GET_DAMAGE),
  (int, ITEM_BUFF), // to take an item that makes stronger
  (int, ITEM_DEBUFF),
  (int, ITEM_HEAL),
  (int, ITEM_SKILL), // one that charges a skill
  (int, SKILL_GET_BUFF), // these four and DONT_MOVE are weighed nowhere
  (int, SKILL_GET_DEBUFF),
  (int, SKILL_GET_HEAL),
  (int, SKILL_SET_DEBUFF),
  (int, FILL_PANEL), // to paint a panel
  (int, DONT_MOVE),
  (int, MOVE_HORIZONTAL),
  (int, MOVE_VERTICAL),
  (int, DOWN_ENEMY), // to fell one
  (int, DOWN_ALLY), // to lose one
  (int, DOWN_MY_HERO),
  (int, DOWN_ENEMY_HERO)) }
// A side's player. From LOGIC_DATA to GAMBLER_RATE: how the computer plays, where it does.
namespace API_battle_getBattleInfo { RECORD(playerInfo,
  (int, USER_ID),
  (Text, USER_NAME),
  (Text, EMBLEM_DATA), // nothing reads it
  (List<API_battle_getBattleInfo::logicInfo>, LOGIC_DATA), // empty: its usual way
  (List<API_battle_getBattleInfo::logicInfo>, LOGIC_DATA_READ), // what it expects of the other side; left out: the same
  (int, SELECT_JUDGE_RANGE), // takes any move up to so many percent of the way from the best to the worst
  (int, READ_SELECT_JUDGE_RANGE), // the same for moves that it expects
  (int, THINK_RANK), // looks so many moves ahead: 1 to 3
  (int, GAMBLER_RATE), // fires its cross-fire when it expects at most so many answers; 0: never
  (Text, CHARA_NAME), // nothing reads it
  (Text, MASCOT_MOTION_FILE_PATH), // his disciple, as in globalInfo of getGlobalInfo; it comes when both are there
  (Text, MASCOT_FILE_PATH),
  (int, NPC_FLG)) } // versus: the computer plays the opponent, and turns aren't sent
// A kind of bottle that he carries.
namespace API_battle_getBattleInfo { RECORD(captureItemInfo,
  (Text, ITEM_NAME),
  (int, ITEM_CODE),
  (Text, FILE_PATH), // also GetCrystal_main_IX and FailCrystal_main_IX
  (int, RARE_RANK), // nothing reads it
  (int, ITEM_EASE_CAUGHT), // catches what has at most this CAPTURE_DIFFICULTY for sure, if 1 HP is left
  (int, COUNT)) } // he can throw so many
namespace API_battle_getBattleInfo { RECORD(position,
  (int, DECK_ORDER),
  (int, CHARA_ID), // nothing reads it
  (int, POSITION_CODE)) }
namespace API_battle_getBattleInfo { RECORD(capturedInfo,
  (Ref<API_common::charaInfo>, charaInfo), // nothing reads it, nor QUEST_ID
  (int, DECK_ORDER), // the opponent's
  (int, QUEST_ID)) }
namespace API_battle_getBattleInfo { RECORD(unitTypeInfo,
  (int, UNIT_TYPE), // the UNIT_TYPE_1 of its units
  (Text, UNIT_TYPE_NAME), // nothing reads it
  (Text, UNIT_TYPE_FILE_PATH)) } // their blow: X itself, X_bad, and the sounds SE_X…
namespace API_battle_getBattleInfo {
/// `quest_div`: what the words say with which a quest's battle begins.
enum QuestDiv : int { CatchTask, DefeatTask, NoTask = 5 };
}
namespace API_battle_getBattleInfo { RECORD(result,
  (Ref<API_battle_getBattleInfo::areaInfo>, areaInfo),
  (int, lastTurn), // turns that earlier waves took: it counts on from there
  (Ref<API_battle_getBattleInfo::fieldInfo>, fieldInfo),
  (int, battleId),
  (List<API_battle_getBattleInfo::deckInfo>, deckInfo),
  (Ref<API_battle_getBattleInfo::playerInfo>, myInfo),
  (Ref<API_battle_getBattleInfo::playerInfo>, enemyPlayerInfo),
  (List<API_battle_getBattleInfo::deckInfo>, enemyDeckInfo),
  (List<API_battle_getBattleInfo::captureItemInfo>, captureItemInfo),
  (List<API_battle_getBattleInfo::position>, lastDeckInfo), // as placing begins: all living units, or none
  (int, continue_cost), // gems
  (int, quest_div), // QuestDiv
  (int, rndSeed), // of all chance in it: the same for both players, and each time that it is asked for
  (List<API_battle_getBattleInfo::capturedInfo>, capturedList), // caught in this battle so far
  (int, openQuestMapCode), // the quest's map, to which he returns
  (int, openQuestMapDivGroup), // its MapGroup (quest.hpp)
  (List<API_common::battleLog>, myBattleLog), // of a battle to watch: turn 0 is the formation
  (List<API_common::battleLog>, enemyBattleLog),
  (List<API_battle_getBattleInfo::unitTypeInfo>, unitTypeList),
  (int, autoDiv), // MGDef::AUTO_DIV
  (int, enableCaptureFlg), // he can throw bottles
  (int, battleMapCode), // of a versus battle: MGDef::BATTLE_MAP_CODE, for its music
  (int, CONTINUE_DISABLED_FLG), // who has lost can't try again for gems
  (Ref<API_common::heroLevelUpInfo>, heroLevelUpInfo), // the hero's next task, if this versus battle counts for it
  (List<API_common::skillInfo>, SKILL_INFO)) } // a rule: skills that every unit has
namespace API_battle_addUnitExp { RECORD(heroResultInfo,
  (Ref<API_common::charaInfo>, charaInfo), // as the hero is now
  (Ref<API_common::heroLevelUpInfo>, heroLevelUpInfo), // his next task
  (int, GET_EXP)) } // how far this battle has brought him in it
// What a servant has gained. The Exp fields are those of `API_common::charaInfo`.
namespace API_battle_addUnitExp { RECORD(unitResultInfo,
  (Ref<API_common::charaInfo>, charaInfo), // as it is now
  (int, BEFORE_NEXT_LEVEL_EXP),
  (int, NEXT_LEVEL_EXP),
  (int, BEFORE_INTERVAL_GET_EXP),
  (int, INTERVAL_GET_EXP),
  (int, BEFORE_LEVEL),
  (int, CURRENT_LEVEL),
  (int, BEFORE_ATTACK), // nothing reads it, nor the next two
  (int, BEFORE_SPEED),
  (int, BEFORE_HP),
  (int, ATTACK_PLUS),
  (int, SPEED_PLUS), // in tenths
  (int, HP_PLUS),
  (int, GET_EXP)) }
// A mark on the gauge of kinship.
namespace API_battle_addUnitExp { RECORD(gaugeScaleInfo,
  (int, VALUE), // percent of the deck's cost
  (int, GET_EXP)) } // the bonus from there on
namespace API_battle_addUnitExp {
/// `OPERATOR`: what a bonus does with the Exp so far.
enum Operator : int { Add = 1, Multiply };
/// `resultDiv`. All but the first show `resultText` in place of the count.
enum ResultDiv : int { Gained = 1, NothingToGain, LentDeck };
}
namespace API_battle_addUnitExp { RECORD(bonusInfo,
  (int, ENABLED_FLG), // he gets it; else it is shown pale
  (int, OPERATOR), // Operator
  (int, VALUE),
  (List<API_battle_addUnitExp::gaugeScaleInfo>, gaugeScaleList), // these four only for `affinityBonusInfo`
  (int, deckAffinityUnitRatio), // how much of the deck is the hero's kin: percent of its cost
  (int, deckAffinityUnitCost),
  (int, deckTotalCost)) }
// Told once for each battle, on the page behind its result. The bonuses are counted in their order.
namespace API_battle_addUnitExp { RECORD(result,
  (Ref<API_battle_addUnitExp::heroResultInfo>, heroResultInfo),
  (List<API_battle_addUnitExp::unitResultInfo>, unitResultList),
  (int, baseGetExp),
  (Ref<API_battle_addUnitExp::bonusInfo>, winBonusInfo),
  (Ref<API_battle_addUnitExp::bonusInfo>, affinityBonusInfo),
  (Ref<API_battle_addUnitExp::bonusInfo>, premiumBonusInfo),
  (int, actionDisabledFlg), // there is nothing to tell: the page goes at once
  (int, resultDiv), // ResultDiv
  (Text, resultText),
  (Text, bonusFreeText)) } // a line above it all
namespace API_battle_getStageInfo {
/// Can this hero lead? By choice, not at all, or only by lot; the last three are the same for one whom he hasn't got.
enum SELECT_DIV : int { UNNAMED, SELECT, NO_SELECT, RANDOM, NOTHING, NOTHING_NOSELECT, RANDOM_NOTHING };
}
namespace API_battle_getStageInfo { RECORD(heroInfo,
  (int, ITEM_CODE), // the hero's, or a lent deck's: LentGroup of API_unit_getHeroList
  (int, SELECT_DIV)) } // SELECT_DIV
namespace API_battle_getStageInfo { RECORD(result,
  (List<API_battle_getStageInfo::heroInfo>, SELECT_HERO_LIST),
  (int, BATTLE_DIV_GROUP)) } // the MapGroup (quest.hpp) to which a quest's back button leads
namespace API_battle_setFormation { RECORD(result,
  (int, successFlg), // nothing reads it
  (int, errorCd)) } // not 0: he is asked to send it again
