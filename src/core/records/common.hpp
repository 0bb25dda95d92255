#pragma once
#include "core/records/record.hpp"

// Records that many answers share.
//
// In the headers of this folder, a field has a few words behind it unless its name or these rules say all:
//
// - …_FLG, …Flg and is… are 1 for yes. …_CODE names a row of the server's tables; 0 is none. An ITEM_CODE may name a
//   good, a unit or a skin.
// - FILE_PATH, also …_FILE_PATH, picks a picture of content/pictures/names.txt: "X" means IX_icon there, and of a unit
//   all that begin with IX_: its X is its word in content/world/units.tsv. Where it means another, the field says so.
// - A date is "2027-01-31 10:00:00" in the server's own zone, which it doesn't name. The year 9999 is "never".
// - errorCode and errorCd are 0 when the server has done it.
// - An enumeration of codes is an int, since a server may send any number.
// - A field that is left out reads as 0, "" or none. So what nothing reads may always be left out.
// - "He" is the player whose client asks.
//
// MGDef:: is battle/model/mg_def.hpp, MGDef::SKILL:: battle/skills/mg_def_skill.hpp.

// Whom a unit calls once its side of the field is painted.
namespace API_common { RECORD(guardianInfo,
  (Text, ITEM_NAME),
  (Text, ITEM_DETAIL),
  (Text, FILE_PATH), // IX_detail, and the cut-in movie_GuardianCutin_IX
  (Text, EFFECT_FILE_PATH)) } // X itself, and the sound SE_X
namespace API_common { RECORD(unitTypeGroupInfo,
  (int, UNIT_TYPE_CODE)) }
// Which units are meant. Whatever is 0 or empty asks for nothing in particular.
namespace API_common { RECORD(skillTargetInfo,
  (int, SKILL_TARGET_CODE), // nothing reads it
  (int, TARGET_DIV), // MGDef::SKILL::TARGET_DIV
  (int, TARGET_COUNT), // at most so many; 0: all
  (int, TARGET_AREA_DIV), // MGDef::TARGET_RANGE
  (int, SORT_DIV), // MGDef::SKILL::SORT_DIV: who comes first when there are more
  (List<API_common::unitTypeGroupInfo>, UNIT_TYPE_GROUP_INFO), // it is of one of these types
  (int, EXTENTION_VALUE), // MGDef::SKILL::EXTENTION_VALUE
  (int, STATUS_ERROR_CODE), // MGDef::SKILL::STATUSERROR_CODE: it has that ailment
  (int, ATTRIBUTE_CODE)) } // MGDef::ATTRIBUTE
namespace API_common { RECORD(skillEffectInfo,
  (int, SKILL_EFFECT_CODE), // nothing reads it
  (int, SKILL_EFFECT_DIV), // MGDef::SKILL::SKILL_EFFECT_DIV: what it does
  (int, END_TIMING_DIV), // MGDef::SKILL::TIMING_CODE: when END_COUNT goes down by one
  (int, END_COUNT), // 0: it lasts for good
  (Ref<API_common::skillTargetInfo>, SKILL_TARGET_INFO), // whom it meets
  (Ref<API_common::skillTargetInfo>, REFERENCE_TARGET_INFO), // from whose number or values its amount follows
  (int, ADD_DAMAGE), // of an attack, added to the attacker's; of other damage, all of it
  (int, DAMAGE_RATIO), // nothing reads it
  (int, HIT_COUNT), // blows of an attack; with 0 it doesn't strike
  (int, PARAM_1), // what these five mean goes by SKILL_EFFECT_DIV: see its class in battle/skills/
  (int, PARAM_2),
  (int, PARAM_3),
  (int, PARAM_4),
  (int, PARAM_5),
  (int, SPECIAL_START_COUNT)) } // only for CODE0026_BOTTOM_POWER: how often it may come
namespace API_common { RECORD(skillInfo,
  (int, SKILL_GROUP_CODE), // nothing reads it
  (Text, SKILL_NAME),
  (Text, SKILL_DETAIL),
  (int, SKILL_DIV), // MGDef::SKILL::SKILL_DIV
  (int, CHARGE_COUNT), // lamps that must burn before a charge skill awakens
  (int, START_TIMING_DIV), // MGDef::SKILL::TIMING_CODE
  (int, REQUIRED_SITUATION_DIV), // MGDef::SKILL::SKILL_CONDITIONS_DIV
  (Ref<API_common::skillTargetInfo>, START_TARGET_INFO), // for whom it starts; none: for its own unit
  (int, START_COUNT), // how often it may start in a battle; 0: always
  (List<API_common::skillEffectInfo>, SKILL_EFFECT_INFO)) }
// A servant's step from this level to the next, and what it brings.
namespace API_common { RECORD(levelUpInfo,
  (int, LEVEL),
  (int, REQUIRE_EXP),
  (int, HP_PLUS),
  (int, ATTACK_PLUS),
  (int, SPEED_PLUS)) } // in tenths
// A look of a unit: its own, or a skin that he can wear and may be able to buy.
namespace API_common { RECORD(skinInfo,
  (int, ITEM_CODE),
  (Text, ITEM_NAME),
  (Text, FILE_PATH),
  (Text, ITEM_DETAIL),
  (int, OWNER_GET_DIV), // 1: he has it
  (int, SHOP_ITEM_CODE), // to buy it by: `shop_item_id` of shop/execute
  (int, TICKET_ITEM_CODE), // what it is paid with
  (Text, TICKET_ITEM_NAME),
  (int, TICKET_AMOUNT), // 0: it isn't on sale
  (int, OWNER_TICKET_AMOUNT),
  (Text, TICKET_UNIT_NAME), // the counting word: 個, 枚
  (Text, TICKET_FILE_PATH),
  (Text, END_DATE), // of the sale
  (int, ICON_DIV)) } // MGDef::SKIN_DIV: its mark
namespace API_common {
/// The `ITEM_DIV_CODE` of a unit or a good. 0: any other good.
enum ITEM_DIV_CODE : int { HERO = 501, MINICHARA = 503, CREATURE = 504, SKIN = 604 };
}
// A unit as one player has it, or as it is before he has it.
namespace API_common { RECORD(charaInfo,
  (int, CHARA_ID), // of his copy; 0: he has none
  (int, ITEM_CODE), // a hero's is also the DECK_GROUP_CODE of his decks
  (Text, ITEM_NAME),
  (int, ITEM_DIV_CODE), // the enumeration above
  (Text, ITEM_EFFECT_DETAIL), // a hero's hint in the list of heroes
  (Text, FILE_PATH),
  (Text, ITEM_DETAIL),
  (int, RARE_RANK), // ten for each star
  (int, USE_FLG), // nothing reads it
  (int, MAX_LEVEL),
  (int, LEVEL), // a hero's is his mastery, and begins at 0
  (int, NEXT_LEVEL_EXP), // what is missing to the next level
  (int, INTERVAL_GET_EXP), // what he has gained since the last; a hero's counts the deeds of his mastery's task
  (int, TOTAL_ATTACK),
  (int, TOTAL_DEFENSE), // nothing reads it
  (int, TOTAL_SPEED), // in tenths
  (int, TOTAL_HP),
  (int, ATTRIBUTE_CODE), // MGDef::ATTRIBUTE
  (int, COST), // a servant's in a deck; a hero's is the most that his deck may cost
  (int, VOICE_SET_NUMBER), // nothing reads it
  (int, SKIN_ITEM_CODE), // the skin that it wears: ITEM_NAME, ITEM_DETAIL and FILE_PATH are that one's
  (int, MAIN_DECK_CODE), // which of a hero's decks is in use, from 1
  (int, FINE_AFFINITY_1), // a hero's: servants of this UNIT_TYPE cost less in his deck, by the next field
  (int, FINE_AFFINITY_COST_1),
  (int, AFFINITY_1), // likewise, for two more types
  (int, AFFINITY_COST_1),
  (int, AFFINITY_2),
  (int, AFFINITY_COST_2),
  (int, UNIT_TYPE_1), // a servant's
  (int, UNIT_TYPE_2),
  (int, UNIT_TYPE_3),
  (Text, UNIT_TYPE_NAME_1), // a servant's types; a hero's are those of his affinities
  (Text, UNIT_TYPE_NAME_2),
  (Text, UNIT_TYPE_NAME_3),
  (int, GET_TIME), // it only sorts: the greatest is the newest
  (Ref<API_common::guardianInfo>, GUARDIAN_INFO),
  (List<API_common::skillInfo>, SKILL_INFO),
  (List<API_common::levelUpInfo>, LEVEL_UP_INFO), // a servant's, from level 1 on
  (int, LIBRARY_NUMBER),
  (int, POINT_RATE), // nothing reads it
  (int, OWNER_GET_DIV), // 1: he has it
  (int, OWNER_LOCK_FLG), // API_chara_setLock::LockAction; 0 is as good as Release
  (List<API_common::skinInfo>, SKIN_LIST), // its own look first
  (int, LAYOUT_COUNT)) } // how often the stage maker may still place it
namespace API_common {
/// The `GET_DIV` of a unit that he gets. A new one he keeps; a second copy he mixes in or gives away for crystals, and
/// when his own is full-grown it can only be crystals.
enum GET_DIV : int { NEW = 1, OWNED, OWNED_AT_MAX, OWNED_TOO };
/// The same of the skin that came with it: `SKIN_GET_DIV`.
enum SkinGetDiv : int { NewSkin = 1, OwnedSkin };
}
// A unit that has come to him, and what it would bring or has brought. Without charaInfo it is passed over. Its page
// shows CURRENT_LEVEL and BEFORE_ATTACK, _SPEED and _HP, of a new one too, and its picture by its look in SKIN_LIST.
namespace API_common { RECORD(getUnitResult,
  (Ref<API_common::charaInfo>, charaInfo),
  (int, ID), // names it when he decides: `tmp_id` of chara/selectOverlapProcessing
  (int, GET_DIV), // the enumeration above
  (int, BEFORE_NEXT_LEVEL_EXP), // these four as in charaInfo
  (int, NEXT_LEVEL_EXP),
  (int, BEFORE_INTERVAL_GET_EXP),
  (int, INTERVAL_GET_EXP),
  (int, BEFORE_POINT), // crystals that he has
  (int, GET_POINT), // crystals that it is worth
  (int, BEFORE_LEVEL),
  (int, CURRENT_LEVEL),
  (int, ATTACK_PLUS),
  (int, SPEED_PLUS), // in tenths
  (int, HP_PLUS),
  (int, BEFORE_ATTACK),
  (int, BEFORE_SPEED), // in tenths
  (int, BEFORE_HP),
  (int, EXP_POINT), // Exp that it brings his own one, mixed in
  (Ref<API_common::skinInfo>, SKIN_INFO),
  (int, SKIN_GET_DIV), // SkinGetDiv; 0: it brought none
  (int, OVER_GET_POINT), // crystals for OVER_EXP_POINT
  (int, OVER_EXP_POINT)) } // the part of EXP_POINT that his own one can't take any more
namespace API_common { RECORD(itemInfo,
  (int, ITEM_CODE), // nothing reads it
  (Text, ITEM_NAME),
  (Text, FILE_PATH),
  (int, ITEM_DIV_GROUP), // nothing reads it
  (int, AMOUNT),
  (Text, UNIT_NAME), // the counting word: 個, 枚
  (int, OWNER_AMOUNT), // how many he has
  (Ref<API_common::charaInfo>, charaInfo)) } // only of a unit
// A level of a hero's mastery, and the task that leads to it.
namespace API_common { RECORD(heroLevelUpInfo,
  (int, HERO_ITEM_CODE),
  (int, LEVEL),
  (int, LEVEL_UP_DIV), // MGDef::MASTERY_DIV: what counts for it in a versus battle; 0: nothing
  (int, REQUIRE_EXP), // how often it must be done
  (Text, DETAIL_TEXT), // the task
  (Text, UNIT_NAME), // its counting word: 回
  (List<API_common::itemInfo>, REQUIRE_ITEM_LIST), // what the level costs besides
  (List<API_common::itemInfo>, REWARD_LIST)) }
// Nothing shows it.
namespace API_common { RECORD(captureItemInfo,
  (Text, ITEM_NAME),
  (int, ITEM_CODE),
  (Text, FILE_PATH),
  (int, RARE_RANK),
  (int, COUNT),
  (int, COST),
  (int, CREATE_TIME),
  (int, REQUIRE_RATING),
  (int, CREATE_MAX_COUNT)) }
namespace API_common {
/// Who follows whom, as he sees the other: `FOLLOW_DIV`. Mirveks follow each other.
enum FollowStatus : int { Other, Follow, Follower, Mirvek };
}
// Another player, or his disciple.
namespace API_common { RECORD(userInfo,
  (int, USER_ID),
  (Text, USER_NAME),
  (int, FOLLOW_DIV), // FollowStatus
  (Text, FOLLOW_DATE), // since when; the lists of followers sort by it
  (int, MASCOT_ID), // the disciple's, if it is that one
  (Text, ICON_FILE_PATH), // the emblem's id: "e", and six digits for each layer from the top down
  (int, PVP_RATIO), // the rating, in tenths: 1777 is 177.7
  (int, PERIOD), // the season in which he began: 第8期
  (int, WIN_COUNT),
  (int, LOSE_COUNT),
  (int, FIRST_NEARBY_BATTLE_FLG), // a battle with him brings the reward for nearby ones
  (int, GYM_AGENT_POLICY)) } // what gym his agent finds him: 0 none, 1 an easy-going, 2 a usual, 3 a strict one
namespace API_common { RECORD(gymInfo,
  (int, id), // 0 for none
  (Text, name),
  (Text, detail),
  (int, policy), // 0: its master runs it; else the association does: 1 easily, 2 as usual, 3 strictly
  (Ref<API_common::userInfo>, masterInfo),
  (List<API_common::userInfo>, discipleInfo),
  (List<API_common::userInfo>, waitingDiscipleInfo), // who asks to join
  (int, gymNewRequestCount)) } // requests that its master hasn't seen
// A post on a board.
namespace API_common { RECORD(BbsInfo,
  (int, MESSAGE_ID),
  (int, TARGET_CODE), // the board's player, disciple or gym by its id, its unit or stage by its code
  (Text, TARGET_NAME), // "" for a post on one's own board
  (int, BBS_TYPE), // API_bbs_getMessageList::MessageTargetCodeDiv
  (Text, USER_NAME), // of its writer
  (int, USER_ID),
  (Text, BODY),
  (int, GOOD_COUNT),
  (int, USER_GOOD_FLG),
  (int, FOLLOW_DIV), // FollowStatus
  (int, BEST_FLG), // it gets the mark of the best
  (int, RECENT_FLG), // it gets the mark of the new
  (int, ENABLE_DELETE_FLG), // what he may do with it, as the next two
  (int, ENABLE_REPORT_FLG),
  (int, ENABLE_BLOCK_FLG),
  (Text, EMBLEM_FILE_PATH)) } // IX: the middle of the writer's emblem
// What a side chose in a turn, and where its units stood after that. Turn 0 is the placement.
namespace API_common { RECORD(battleLog,
  (int, TURN),
  (int, DECK_ORDER), // who was moved; 0: nobody
  (int, POSITION_CODE_0), // the DECK_ORDER of who stands on the first of nine panels; 0: nobody
  (int, POSITION_CODE_1),
  (int, POSITION_CODE_2),
  (int, POSITION_CODE_3),
  (int, POSITION_CODE_4),
  (int, POSITION_CODE_5),
  (int, POSITION_CODE_6),
  (int, POSITION_CODE_7),
  (int, POSITION_CODE_8),
  (int, RESERVE_CODE_1), // the DECK_ORDER of who comes first from the bench; 0: nobody
  (int, RESERVE_CODE_2),
  (int, RESERVE_CODE_3),
  (int, RESERVE_CODE_4),
  (int, RESERVE_CODE_5),
  (int, RESERVE_CODE_6),
  (int, FORECAST_FLG), // it aimed at panel F_POSITION_CODE
  (int, F_POSITION_CODE),
  (int, SKIP_FLG), // it moved nobody
  (int, THINK_SECONDS)) }
namespace API_common { RECORD(talkInfo,
  (Text, talk_data)) } // a script as JSON: {"talkData": its steps}; a tip's is the steps alone
namespace API_common { RECORD(deliveryItemInfo,
  (int, ITEM_CODE), // nothing reads it
  (Text, ITEM_NAME),
  (Text, FILE_PATH),
  (int, AMOUNT)) }
namespace API_common { RECORD(deliveryRankInfo,
  (int, RANK), // nothing reads it
  (Text, RANK_NAME),
  (int, REQUIRE_POINT),
  (int, CURRENT_FLG), // his grade
  (List<API_common::deliveryItemInfo>, deliveryItemList)) }
// What comes each day, by his grade.
namespace API_common { RECORD(deliveryInfo,
  (List<API_common::deliveryRankInfo>, deliveryRankList),
  (int, deliveryPoint), // the stars that he has earned: REQUIRE_POINT of them lead to a grade
  (Text, deliveryBannerFilePath), // X itself
  (Text, deliveryBannerEndDate), // nothing reads it
  (Text, informationText), // the guide's words on the grades
  (Text, CURRENT_DATE), // what is left of other dates on the home page is counted from this one
  (Text, NEXT_DELIVERY_DATE)) } // nothing reads it
namespace API_common {
/// Any other `type` of a pop-up is passed over.
enum PopUpType : int { Review = 1, WebPage, Questionnaire };
}
// What opens on the home page, one after the other.
namespace API_common { RECORD(popUpInfo,
  (int, type), // PopUpType
  (int, code), // of a questionnaire: `code` of questionnaire/execute
  (Text, webViewPath), // of a web page, below the address of the calls
  (Text, filePath)) } // of a questionnaire: X itself
namespace API_common { RECORD(obtainMeansDetailInfo,
  (Text, TEXT), // a way to get it: 遠征「月のおやつ」で捕獲する
  (int, MEANS_ORDER), // rising
  (Text, START_DATE), // none: it is always open
  (Text, END_DATE)) }
namespace API_common {
/// `BG_COLOR_DIV`: the ground's colour, by where he gets it.
enum Ground : int { Shop, Expedition, Versus, Mastery };
}
// A unit or a good, and the ways to get it.
namespace API_common { RECORD(obtainMeansInfo,
  (int, ITEM_CODE), // nothing reads it, nor FILE_PATH
  (Text, ITEM_NAME),
  (Text, FILE_PATH),
  (int, BG_COLOR_DIV), // Ground
  (Text, MEANS_TEXT), // a title above the ways
  (List<API_common::obtainMeansDetailInfo>, obtainMeansDetailList)) }
namespace API_common { RECORD(obtainMeansUnitInfo,
  (int, ITEM_CODE),
  (List<API_common::obtainMeansInfo>, obtainMeansList)) } // what he must get, the unit first
// An account for this device. It is taken over when all four are there.
namespace API_common { RECORD(sessionInfo,
  (int, USER_ID),
  (Text, USER_NAME),
  (Text, PASSWORD),
  (Text, CTX)) } // its settings, as a client sealed them for takeover/getCode
// Why the server hasn't done it, as the player reads it.
namespace API_common { RECORD(errorInfo,
  (Text, errorTitle),
  (Text, errorMessage),
  (int, errorCode), // 0 or less: it has
  (Text, errorUrl)) } // nothing reads it
// What the navigation shows on every page.
namespace API_common_getGlobalInfo { RECORD(globalInfo,
  (Text, USER_NAME),
  (Text, ICON_FILE_PATH), // his emblem's id, as in userInfo
  (int, VM), // stars
  (int, GEM), // bought ones included
  (int, PERIOD), // nothing reads it, nor the next three
  (int, MAX_COST),
  (int, TOTAL_COST),
  (List<API_common::charaInfo>, mainDeckInfo),
  (Text, MASCOT_MOTION_FILE_PATH), // the template of his disciple's motions: "puppet"
  (Text, MASCOT_FILE_PATH), // its figure: "fumi"
  (int, MasterryRequireExp), // nothing reads it
  (int, MasterryCurrentExp), // nothing reads it
  (int, EXPEDITION_AP_REMAINING_TIME), // seconds until the next action point
  (int, CURRENT_EXPEDITION_AP),
  (int, MAX_EXPEDITION_AP),
  (int, RECOVERY_SECOND_AP), // seconds that each takes; 0: one each second
  (int, toMeBBSCommentCount), // new posts on his own board
  (int, newMirvekCount), // who has become one since he last looked
  (Ref<API_common::gymInfo>, gymInfo), // only its id counts
  (int, gymNewRequestCount), // as in gymInfo
  (int, gymBBSCommentCount), // new posts on the gym's board
  (int, shopRecommendItemCount)) } // the shop's badge
namespace API_common_getGlobalInfo { RECORD(bannerInfo,
  (int, BANNER_CODE), // nothing reads it
  (int, BANNER_DIV), // BannerInfo::BannerDiv: 10 home, 20 the menu, 80 the expeditions' list, 90 the heroes'
  (int, BANNER_ORDER), // rising
  (Text, CATCH_COPY), // nothing reads it
  (Text, FREE_TEXT), // nothing reads it
  (Text, FILE_PATH), // X_MyRoom for the home page, else X_GNavi
  (Text, TRANSITION_URL), // a tap leads to CHANGE_SCREEN, else to CHANGE_PAGE, else here
  (Text, CHANGE_PAGE), // RES_ID_UIPAGE…
  (Text, CHANGE_SCREEN), // RES_ID_UISCREEN…
  (Text, OPTION), // a number for the page: of a ware in the shop, of a tab
  (Text, START_DATE), // nothing reads it, nor all that follow
  (Text, END_DATE),
  (int, EVENT_CODE),
  (int, DAYS)) }
// Nothing reads it.
namespace API_common_getGlobalInfo { RECORD(getDeliveryItemInfo,
  (int, ITEM_CODE),
  (int, AMOUNT)) }
namespace API_common {
/// Has he met a stage's mission? Its `IS_CLEAR`: not yet, in the battle just fought, or before.
enum CLEAR_TIMING : int { FAILED, JUST, CLEARD };
}
// A mission of a stage.
namespace API_common_getGlobalInfo { RECORD(achievementInfo,
  (int, ACHIEVEMENT_ID), // nothing reads it, nor TITLE
  (Text, TITLE),
  (Text, DETAIL), // the task
  (int, ACHIEVEMENT_DIV), // nothing reads it, nor the next two
  (int, ACHIEVEMENT_VALUE),
  (int, ITEM_CODE),
  (Text, ITEM_NAME), // its reward, as the next two
  (int, AMOUNT),
  (Text, FILE_PATH),
  (int, ITEM_DIV_GROUP), // nothing reads it
  (int, IS_CLEAR)) } // CLEAR_TIMING
// The stage of an unfinished quest.
namespace API_common_getGlobalInfo { RECORD(stageInfo,
  (int, QUEST_STAGE_CODE),
  (Text, STAGE_NAME),
  (int, DIFFICULTY),
  (Text, LIMIT_TIME), // nothing reads it, nor the next five
  (int, END_DATE),
  (Text, CAPTURE_NAME),
  (Text, CAPTURE_DETAIL),
  (Text, CAPTURE_FILE_PATH),
  (int, CAPTURE_FLG),
  (Text, REQUIRE_ITEM_NAME), // the ticket that it takes
  (int, REQUIRE_ITEM_COUNT),
  (int, REQUIRE_FILE_PATH), // the number X of IX_icon, such as 901; 0: none
  (int, REQUIRE_ITEM_OWNER_COUNT),
  (int, CLEAR_FLG), // nothing reads it, nor the next two
  (int, BATTLE_COUNT),
  (int, BEST_CLEAR_RANK),
  (int, OPEN_FLG),
  (List<API_common_getGlobalInfo::achievementInfo>, ACHIEVEMENT_INFO),
  (Text, OP_SCENARIO_ID)) } // nothing reads it
namespace API_common_getGlobalInfo {
/// How his last battle stands: `BATTLE_STATUS`. The title leads him back into a quest that is in combat, waits for its
/// next wave, its placement or its reward; after all others he goes home.
enum BATTLE_STATUS : int {
    STATUS_NOT_JOIN_BATTLE,
    STATUS_PVP_WAIT_MATCHING,
    STATUS_PVP_SELECT_PARTY,
    STATUS_PVP_SELECT_FORMATION,
    STATUS_PVP_WAIT_SELECT_FORMATION,
    STATUS_PVP_MOVE_CHARACTER,
    STATUS_PVP_WAIT_MOVE_CHARACTER,
    STATUS_PVP_GIVE_UP,
    STATUS_PVP_END,
    STATUS_PVP_TIME_OVER,
    STATUS_PVP_ALREADY_RESIGN,
    STATUS_PVP_TIME_OVER_MATCHING,
    STATUS_PVP_VIEWING,
    STATUS_QUEST_IN_COMBAT = 20,
    STATUS_QUEST_WAIT_NEXT,
    STATUS_QUEST_PLACEMENT,
    STATUS_QUEST_END,
    STATUS_QUEST_ALREADY_RESIGN,
    STATUS_QUEST_REWARD,
};
}
// A quest that he hasn't finished. The title offers to lead him back.
namespace API_common_getGlobalInfo { RECORD(battleInfo,
  (int, BATTLE_STATUS), // the enumeration above
  (int, BATTLE_DIV), // nothing reads it
  (Text, BATTLE_ID), // "": its battle hasn't begun
  (int, STAGE_ID), // of this attempt: `stage_id` of the quest's calls
  (int, VICTORY_DIV), // MGDef::RESULT
  (int, QUEST_VICTORY_DIV), // nothing reads it
  (int, resign_flg), // 0: he has won
  (Ref<API_common_getGlobalInfo::stageInfo>, stageInfo)) }
namespace API_common_getGlobalInfo { RECORD(result,
  (Text, requireVersion), // an older client is told to update; "": none is
  (int, errorCd), // nothing reads it
  (Ref<API_common_getGlobalInfo::globalInfo>, globalInfo),
  (List<API_common_getGlobalInfo::bannerInfo>, bannerList),
  (List<API_common_getGlobalInfo::getDeliveryItemInfo>, getDeliveryItemList), // nothing reads it
  (Ref<API_common_getGlobalInfo::battleInfo>, battleInfo)) }
namespace API_common_getTalkData { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo),
  (List<API_common::talkInfo>, talkList)) } // the first is played
