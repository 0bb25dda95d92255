#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

// Stages that players make, and the makers' war, in which gyms take points from each other by beating a stage that was
// copied for it: a dojo.
// POSITION_CODE is a place as the challenger sees the field: 0 at the back left to 8 at the front right, then the bench
// from -1 on. (A battle counts from the front: there it is 8 less this.)
// DECK_ORDER counts the units from 1; nothing reads it.

namespace API_maker_getInfo { RECORD(makerInfo,
  (int, CREATE_ENABLE_STATUS), // 0: he may make a stage
  (Text, CREATE_DIALOG_MESSAGE)) } // else: why not
namespace API_maker_getInfo { RECORD(contestInfo,
  (Text, TRANSITION_URL)) } // of its page, behind the server's own address; "": there is none
namespace API_maker_getInfo { RECORD(makersWarInfo,
  (int, IS_GYM_MEMBER),
  (int, IS_MASTER), // of that gym
  (int, IS_SET_STAGE), // his gym has a dojo
  (int, IS_DISABLE)) } // there is no war now
namespace API_maker_getInfo { RECORD(result,
  (int, errorCode),
  (Ref<API_maker_getInfo::makerInfo>, makerInfo),
  (Ref<API_maker_getInfo::contestInfo>, contestInfo),
  (Ref<API_maker_getInfo::makersWarInfo>, makersWarInfo)) } // none: there is no war
namespace API_maker_getEditInfo {
/// `FIELD_EFFECT_DIV`: what counts twice in the battle.
enum EFFECT_DIV : int { NONE, ATTRIBUTE_TWICE, CROSSFIRE_TWICE };
}
namespace API_maker_getEditInfo { RECORD(tagInfo,
  (int, TAG_CODE), // 0 to 7: the icon StageMakerScreen_ico_tag_01 to _08
  (int, SELECTED_FLG)) }
// A place for the battle.
namespace API_maker_getEditInfo { RECORD(backgroundInfo,
  (int, BACKGROUND_CODE),
  (Text, FILE_PATH), // IX_thumb
  (int, SELECTED_FLG),
  (int, LIMITED_FLG)) } // it is offered for a time
namespace API_maker_getEditInfo { RECORD(fieldDropItemInfo,
  (int, ITEM_CODE),
  (Text, FILE_PATH),
  (int, SELECTED_FLG)) }
namespace API_maker_getEditInfo { RECORD(deckInfo,
  (int, DECK_ORDER),
  (int, ITEM_CODE),
  (int, POSITION_CODE)) }
// A stage in the wizard, with all that he can choose from. A …_DIV is a button's place in its row, from 0: the buttons
// are in content/templates/maker_wizard.page. setEditInfo sends the same numbers.
namespace API_maker_getEditInfo { RECORD(result,
  (int, errorCode), // nothing reads it
  (int, STAGE_CODE), // 0: a new one
  (Text, TITLE),
  (List<API_maker_getEditInfo::tagInfo>, tagList),
  (List<API_maker_getEditInfo::backgroundInfo>, backgroundList), // never empty
  (int, FIELD_EFFECT_DIV), // EFFECT_DIV
  (int, LIMIT_TURN_DIV), // no limit, or 5, 8, 12, 20 turns
  (List<API_maker_getEditInfo::fieldDropItemInfo>, fieldDropItemList), // the page has words for seven, in this order
  (int, FIELD_ITEM_DROP_RATE_DIV), // none, now and then, often, each turn
  (int, ENEMY_PLAYER_THINK_DIV), // what the computer cares for: all alike, attack, defence, panels, items, its whim
  (int, ENEMY_PLAYER_THINK_RANK_DIV), // how many moves it looks ahead, less one
  (List<API_maker_getEditInfo::deckInfo>, enemyDeckList),
  (int, GUARDIAN_DIV)) } // none, or that of a hero
namespace API_maker_setEditInfo { RECORD(result,
  (int, errorCode),
  (int, STAGE_CODE)) } // under which it was saved
namespace API_maker_setStageStatus {
/// A call's `action_div`.
enum Action : int { Publish = 1, Delete };
}
namespace API_maker_setStageStatus { RECORD(result,
  (int, errorCode)) }
namespace API_maker_getStageList {
/// A call's `list_type`. The last two are his own: the published ones, and all others.
enum class ListType : int { NONE, RECOMMENDED, FAVORITE, MIRVEK, NEW, SEARCH, RELEASE, STOCK };
/// `STATUS` of a stage: its author hasn't cleared it; he has, and may publish it; it is published; it was.
enum STATUS : int { NO_CLEAR, RELEASE_WAIT, RELEASE, RELEASE_STOP };
}
namespace API_maker_getStageList { RECORD(charaInfo,
  (int, ITEM_CODE), // nothing reads it
  (int, RARE_RANK),
  (Text, FILE_PATH)) }
namespace API_maker_getStageList { RECORD(deckInfo,
  (Ref<API_maker_getStageList::charaInfo>, charaInfo),
  (int, DECK_ORDER),
  (int, POSITION_CODE)) }
namespace API_maker_getStageList { RECORD(tagInfo,
  (int, TAG_CODE)) }
namespace API_maker_getStageList { RECORD(stageInfo,
  (int, STAGE_CODE),
  (Text, TITLE),
  (List<API_maker_getStageList::deckInfo>, enemyDeckList),
  (List<API_maker_getStageList::tagInfo>, tagList),
  (Text, USER_NAME), // its author
  (int, CHALLENGER_COUNT), // players who have tried it,
  (int, WINNER_COUNT), // cleared it,
  (int, GOOD_COUNT), // and liked it
  (int, FAVORITE_FLG), // the four flags are about the player who asks
  (int, STATUS), // STATUS; nothing reads it here
  (int, CHALLENGER_FLG),
  (int, WINNER_FLG),
  (int, GOOD_FLG)) }
namespace API_maker_getStageList { RECORD(result,
  (int, errorCode),
  (List<API_maker_getStageList::stageInfo>, stageList),
  (int, stageCount), // he has made so many stages
  (int, stageLimitCount)) } // of so many
namespace API_maker_getStageInfo {
/// What its pages tell of an `errorCode`, here and in the calls below. Any other is told as a failure.
enum ERROR_CODE : int { ERROR_STAGE_DELETE = 3115, ERROR_MAX_LIMIT_FAVORIT };
}
namespace API_maker_getStageInfo { RECORD(deckInfo,
  (Ref<API_common::charaInfo>, charaInfo),
  (int, DECK_ORDER),
  (int, POSITION_CODE)) }
// A stage or dojo. What follows STATUS is a dojo's, but for the last field.
namespace API_maker_getStageInfo { RECORD(stageInfo,
  (int, STAGE_CODE), // a dojo's: that of the stage which was copied
  (Text, TITLE),
  (int, LIMIT_TURN), // 0: no limit
  (int, FIELD_EFFECT_DIV), // EFFECT_DIV of getEditInfo
  (List<API_maker_getStageInfo::deckInfo>, enemyDeckList),
  (int, STATUS), // STATUS of getStageList
  (int, WAR_STAGE_ID), // the dojo's id
  (int, warPoint), // its gym's points
  (int, robWarPoint), // what a challenger gets who wins
  (int, lossWarPoint), // what that costs the gym
  (int, defenseLevel),
  (int, lossWarPointRate), // lossWarPoint in percent of warPoint
  (int, makerswarChallengeable)) } // it can be played: 1 for an ordinary stage, too
namespace API_maker_getStageInfo { RECORD(result,
  (int, errorCode), // not 0: it is gone
  (Ref<API_maker_getStageInfo::stageInfo>, stageInfo),
  (int, currentMakerswarStageCode), // the stage that his gym has copied for its dojo; 0: it has none
  (int, canSetMakerswarFlg)) } // he may make this one the dojo
namespace API_maker_getWarStageList {
/// A call's `list_type`: dojos to attack, the one with the call's `war_stage_id`, or his own gym's.
enum ListType : int { ATTACK, SEARCH, DEFENSE };
}
namespace API_maker_getWarStageList { RECORD(charaInfo,
  (int, ITEM_CODE), // nothing reads it
  (int, RARE_RANK),
  (Text, FILE_PATH)) }
namespace API_maker_getWarStageList { RECORD(deckInfo,
  (Ref<API_maker_getWarStageList::charaInfo>, charaInfo),
  (int, DECK_ORDER),
  (int, POSITION_CODE)) }
namespace API_maker_getWarStageList { RECORD(tagInfo,
  (int, TAG_CODE)) }
// A dojo. What isn't explained here is as in getStageList and getStageInfo.
namespace API_maker_getWarStageList { RECORD(stageInfo,
  (int, WAR_STAGE_ID),
  (int, STAGE_CODE),
  (Text, TITLE),
  (List<API_maker_getWarStageList::deckInfo>, enemyDeckList),
  (List<API_maker_getWarStageList::tagInfo>, tagList),
  (Text, USER_NAME),
  (int, CHALLENGER_COUNT),
  (int, WINNER_COUNT),
  (int, DEFENSE_COUNT), // battles that challengers have lost
  (int, FAVORITE_FLG), // pinned: it stays in his list of those to attack
  (int, STATUS), // nothing reads it
  (int, CHALLENGER_FLG),
  (int, WINNER_FLG),
  (int, DEFENSE_FLG), // his own gym's: he helps to defend it, since he has cleared it
  (int, warPoint),
  (int, robWarPoint),
  (int, lossWarPoint),
  (int, lossWarPointRate),
  (int, defenseLevel),
  (int, makerswarChallengeable)) }
namespace API_maker_getWarStageList { RECORD(result,
  (int, errorCode), // not 0: he is sent back to the maker's first page
  (List<API_maker_getWarStageList::stageInfo>, stageList),
  (int, warPoint), // his own gym's
  (int, bestWarPoint), // its highest this month
  (int, remainingSeconds)) } // until he may ask for other dojos, with `is_force` 1
namespace API_maker_startGame { RECORD(result,
  (int, errorCode), // ERROR_STAGE_DELETE, or COST_OVER (API_chara_setMainDeck)
  (int, battle_id)) }
namespace API_maker_endGame {
/// `pageDiv`: he has tried a stage of his own that isn't published, or has played.
enum PageDiv : int { Create = 1, Play };
}
namespace API_maker_endGame { RECORD(result,
  (int, errorCode), // not 0: the battle sends it again
  (int, stage_code), // 0: there was no such battle
  (int, pageDiv), // PageDiv
  (Ref<API_common::userInfo>, battleUserInfo), // the stage's author
  (int, isMaxFollow), // he follows as many as he may
  (int, favoriteFlg),
  (int, goodFlg),
  (int, stageOwnerFlg), // the stage is his
  (int, warStageId), // the dojo's id; 0: it was a stage
  (int, robWarPoint)) } // the points that his gym has taken
namespace API_maker_setGood { RECORD(result,
  (int, errorCode)) }
namespace API_maker_setFavorite {
/// A call's `action_div`, here and for `API_maker_setGood`.
enum Action : int { Add = 1, Remove };
}
// With a `war_stage_id` that dojo is pinned.
namespace API_maker_setFavorite { RECORD(result,
  (int, errorCode)) } // ERROR_MAX_LIMIT_FAVORIT: he has as many as he may
