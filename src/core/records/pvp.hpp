#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

// Versus battles, and watching them. Who opens a room is its owner, who joins it his guest.
// `bStatus`, read in turnWait and choiceWait alone, is a STATUS_PVP, and `errorCd` in a battle a BATTLE_ERROR
// (battle/flow/versus_status.hpp). `polling` is the seconds until the next call. A call's `v_div` is how the battle has
// ended for him: MGDef::RESULT.
// Units go by DECK_ORDER, panels by POSITION_CODE: see battle.hpp.

// A room that waits for a guest.
namespace API_pvp_getOpponentList { RECORD(opponentUserInfo,
  (int, bID), // for joinGame. Nothing reads the others
  (int, uid),
  (Text, uName),
  (Text, uIcon)) }
namespace API_pvp_getOpponentList { RECORD(tipsData,
  (Text, TALK_TEXT),
  (int, WAITING_TIME_ELAPSED), // seconds until the next line; 0 ends the talk
  (Text, YES_BUTTON_TEXT), // one of these four makes the line a question
  (Text, NO_BUTTON_TEXT),
  (Text, YES_ANSWER_TEXT), // what she says to a yes
  (Text, NO_ANSWER_TEXT)) }
// The navigator's talk while he waits.
namespace API_pvp_getOpponentList { RECORD(tipsInfo,
  (Text, NAVI_NAME),
  (Text, NAVI_FILE_PATH), // IX_talk
  (Text, MATCHING_SUCCESS_TEXT), // her last line, when an opponent has come
  (List<API_pvp_getOpponentList::tipsData>, TALK_DATA_LIST)) }
namespace API_pvp_getOpponentList { RECORD(result,
  (int, bStatus),
  (int, errorCd), // nothing reads this and the next two
  (int, mCd),
  (Text, mName),
  (List<API_pvp_getOpponentList::opponentUserInfo>, opponentUserInfo), // he joins the first; none: he opens one
  (Ref<API_pvp_getOpponentList::tipsInfo>, tipsInfo)) }
namespace API_pvp_startGame {
/// A call's `b_div`: the free battles have no event.
enum BattleDiv : int { EventBattle = 1, FreeBattle };
/// With which decks a free battle is fought: a call's `d_div`, and `deck_div` for those who wait nearby.
enum Decks : int { OwnDecks = 1, LentDecks };
}
namespace API_pvp_startGame { RECORD(result,
  (int, bStatus),
  (int, errorCd), // nothing reads this and the next two
  (int, aCd),
  (Text, aName),
  (int, bID)) } // of his room; 0: he may not enter
// The plain fields are the owner's, whoever asks.
namespace API_pvp_joinGame { RECORD(result,
  (int, bStatus),
  (int, errorCd), // not 0: that room is no longer open
  (int, rndSeed), // nothing reads this and the next three: getBattleInfo has the seed
  (int, aCd),
  (Text, aName),
  (Text, aPath),
  (Ref<API_common::userInfo>, userInfo),
  (Ref<API_common::userInfo>, joinUserInfo),
  (int, isOnTheCase), // the other's rating is well above his
  (int, isMirvek), // each follows the other
  (int, isSuccession), // he has won his last battle here
  (Text, heroFilePath), // IX_detail, and the voice SE_VOICE_IX_01
  (Text, joinHeroFilePath),
  (Text, deckName),
  (Text, joinDeckName)) }
// The owner asks until somebody has joined. The fields are those of joinGame.
namespace API_pvp_joinWait { RECORD(result,
  (int, bStatus),
  (int, errorCd), // not 0: nobody will come
  (int, rndSeed),
  (int, uid), // the guest; 0: nobody yet
  (Text, uName), // nothing reads it, nor uIcon
  (Text, uIcon),
  (int, polling),
  (Ref<API_common::userInfo>, userInfo),
  (Ref<API_common::userInfo>, joinUserInfo),
  (int, isOnTheCase),
  (int, isMirvek),
  (int, isSuccession),
  (Text, heroFilePath),
  (Text, joinHeroFilePath),
  (Text, deckName),
  (Text, joinDeckName)) }
// Where a unit begins. One that isn't listed takes no part.
namespace API_pvp_formationWait { RECORD(dInfo,
  (int, dID), // nothing reads it
  (int, dOrder), // DECK_ORDER
  (int, cID), // nothing reads this and the next two
  (Text, cName),
  (Text, cIcon),
  (int, setNum), // POSITION_CODE
  (int, mainFlg)) } // nothing reads it
namespace API_pvp_formationWait { RECORD(result,
  (int, bStatus),
  (int, errorCd), // nothing reads it
  (List<API_pvp_formationWait::dInfo>, own_dInfo),
  (List<API_pvp_formationWait::dInfo>, dInfo), // the opponent's; empty until both have placed theirs
  (int, is_Enemy_Escape)) } // there will be no battle
// Nothing calls this.
namespace API_pvp_partyWait { RECORD(dInfo,
  (int, dID),
  (int, dOrder),
  (int, cID),
  (Text, cName),
  (Text, cIcon),
  (int, setNum),
  (int, mainFlg)) }
namespace API_pvp_partyWait { RECORD(result,
  (int, bStatus),
  (int, errorCd),
  (List<API_pvp_partyWait::dInfo>, dInfo),
  (int, polling)) }
// A panel after the move. A list has all nine, in their order.
namespace API_pvp_choiceWait { RECORD(opponentHistory,
  (int, positionCd)) } // who stands there: a DECK_ORDER; 0: nobody
// Both sides' cross-fires.
namespace API_pvp_choiceWait { RECORD(forecastHistory,
  (int, turn), // nothing reads it
  (int, opponentChoice), // at which of his panels the opponent fires
  (int, is_for), // the opponent fires
  (int, ownChoice),
  (int, own_is_for)) }
// A unit on the bench.
namespace API_pvp_choiceWait { RECORD(reserveHistory,
  (int, deckCode), // DECK_ORDER
  (int, reserveCode)) } // its place, from 1
// A turn as both have chosen it, complete with `bStatus` INPUT_COMPLETE. The plain fields are the opponent's.
namespace API_pvp_choiceWait { RECORD(result,
  (int, bStatus),
  (int, errorCd),
  (int, choice_d_order), // who moves: a DECK_ORDER; 0: nobody
  (List<API_pvp_choiceWait::opponentHistory>, opponentHistory),
  (Ref<API_pvp_choiceWait::forecastHistory>, forecastHistory),
  (int, give_up), // not 0: the battle is over, for him with this MGDef::RESULT
  (int, polling),
  (int, turn), // nothing reads it
  (List<API_pvp_choiceWait::reserveHistory>, reserveHistory), // the whole bench
  (List<API_pvp_choiceWait::opponentHistory>, ownHistory),
  (List<API_pvp_choiceWait::reserveHistory>, ownReserveHistory),
  (int, own_choice_d_order),
  (int, remainTime)) } // nothing reads it: turnWait tells it
// The next turn begins with `bStatus` MOVE_CHARACTER, once both are ready.
namespace API_pvp_turnWait { RECORD(result,
  (int, errorCd),
  (int, bStatus),
  (int, remainTime), // seconds for his choice; 0: no limit
  (int, give_up), // as in choiceWait
  (int, polling)) }
namespace API_pvp_checkEndGame { RECORD(result,
  (int, errorCd),
  (int, successFlg)) } // the reported result is right. With neither this nor an error he asks again
// A grade is reached by all the stars that he has ever earned.
namespace API_pvp_endGame { RECORD(GradeInfo,
  (Text, gradeName),
  (int, minGradeVm),
  (int, maxGradeVm)) } // where the next one begins
namespace API_pvp_endGame { RECORD(AwardItemInfo,
  (Text, itemFilePath), // CommonUI_ico_ticket_IX
  (Text, itemName),
  (int, itemAcquisitionNum)) } // 0: he has as many as he can hold
namespace API_pvp_endGame { RECORD(AwardInfo,
  (Ref<API_pvp_endGame::GradeInfo>, beforeGradeInfo),
  (Ref<API_pvp_endGame::GradeInfo>, afterGradeInfo),
  (int, beforeVm), // stars that he had ever earned
  (int, afterVm),
  (int, beforeRaing), // ratings are in tenths: 1777 is 177.7
  (int, afterRating),
  (int, isWinOnTheCase), // these three brought more stars: a win over a much higher rating,
  (int, isSuccession), // a win after a win,
  (int, isMirvekBattle), // and that each follows the other
  (Ref<API_pvp_endGame::AwardItemInfo>, awardItemInfo),
  (int, isMaxGrade)) } // there is no grade after `afterGradeInfo`
namespace API_pvp_endGame { RECORD(RankInfo,
  (Text, rankFilePath), // X itself
  (Text, nextRankName),
  (int, minRankRate), // in tenths
  (int, maxRankRate)) } // in tenths: where the next one begins; 0: there is none
namespace API_pvp_endGame {
/// `rankChangeState`.
enum RankChange : int { SameRank = 1, RankUp, RankDown };
}
namespace API_pvp_endGame { RECORD(OfficialGameRankInfo,
  (Ref<API_pvp_endGame::RankInfo>, beforeRankInfo),
  (Ref<API_pvp_endGame::RankInfo>, afterRankInfo),
  (Text, otherText), // any words, like `helpText`
  (int, rankChangeState), // RankChange
  (Text, helpText)) }
namespace API_pvp_endGame { RECORD(TournamentInfo,
  (Text, tournamntFilePath), // the event's SYMBOL_FILE_PATH
  (Text, medalRankName), // the medal that he would get now
  (Text, medalRankUpdateTimeText), // since when: "12/29 10:00 現在"
  (Text, otherText)) } // any words
namespace API_pvp_endGame {
/// `pvpDiv`: which sheets the result page has.
enum PvPDiv : int { OfficialGame = 1, FreeBattle, Tournament };
}
// A call without `b_id` only leaves whatever he has open, and reads nothing of this.
namespace API_pvp_endGame { RECORD(result,
  (int, errorCd), // not 0: the battle sends it again
  (Ref<API_common::userInfo>, battleUserInfo), // the opponent
  (Text, dalvoraName),
  (int, mascotId), // the disciple whom he has fought; 0: a player
  (Text, mascotName),
  (int, pvpDiv), // PvPDiv
  (Ref<API_pvp_endGame::AwardInfo>, awardInfo), // needed but for free battles
  (Ref<API_pvp_endGame::OfficialGameRankInfo>, rankInfo), // needed for an official one
  (Ref<API_pvp_endGame::TournamentInfo>, tournamentInfo), // needed for a tournament's
  (int, winningStreakNum), // shown from 2 on
  (int, replayId), // 0: it can't be watched
  (List<API_common::talkInfo>, talkList), // nothing reads it
  (int, isMaxFollow), // he follows as many as he may
  (int, displayDisabledDiv), // 1: no replay, no following and no message, as after a disciple's battle
  (Ref<API_common::itemInfo>, nearbyBattleRewardItemInfo)) }
namespace API_pvp_getDalvoraList { RECORD(heroInfo,
  (int, ITEM_CODE),
  (Text, ITEM_NAME),
  (Text, FILE_PATH)) }
// What an entry takes.
namespace API_pvp_getDalvoraList { RECORD(ticketInfo,
  (int, ITEM_CODE), // nothing reads it
  (Text, ITEM_NAME),
  (Text, FILE_PATH), // CommonUI_ico_ticket_IX
  (int, REQUIRE_COUNT),
  (int, OWNER_COUNT)) } // he has so many
namespace API_pvp_getDalvoraList { RECORD(bonusInfo,
  (int, getExpFlg), // a win brings Exp: that is shown, with MESSAGE
  (Text, FREE_TEXT),
  (int, BASE_EXP), // of a win. With the premium pass the page shows it doubled
  (Text, MESSAGE)) }
namespace API_pvp_getDalvoraList {
/// `pdiv` of an event's web page.
enum WebPage : int { RankingPage = 1, InformationPage, AwardsPage };
}
// A ranked event.
namespace API_pvp_getDalvoraList { RECORD(dalvoraInfo,
  (int, DALVORA_CODE), // comes back as `a_cd`
  (Text, DALVORA_NAME),
  (Text, MAP_FILE_PATH), // its card's frame: X itself
  (Text, DALVORA_FILE_PATH), // the place: IX_battle
  (int, TYPE_DIV), // DalvoraInfo::DALVORA_TYPE_DIV; nothing reads it
  (int, LOCK_FLG), // its card hangs in chains
  (Text, LOCK_DIALOG_TEXT), // why he can't enter; "": he can, whatever the other fields say
  (Text, INFORMATION_TEXT), // in place of its dates
  (Text, LIMIT_TEXT),
  (Text, SYMBOL_FILE_PATH), // X_myroom_pvp
  (int, BATTLE_MAP_CODE), // MGDef::BATTLE_MAP_CODE
  (int, REQUIRE_RATE), // the least official rating, in tenths; 0: none
  (int, USER_RATE), // his rating in it, in tenths
  (int, EVENT_CODE), // comes back as `e_cd`
  (Text, START_DATE), // either is shown if it is there
  (Text, END_DATE),
  (List<API_pvp_getDalvoraList::heroInfo>, ENABLE_HERO_LIST), // empty: all
  (Ref<API_pvp_getDalvoraList::ticketInfo>, REQUIRE_TICKET_INFO),
  (int, IS_REQUIRE_ITEM_SHOP_ENABLE), // who lacks tickets is sent to the shop
  (int, IS_PARTICIPATION), // he has fought in it: his rating is shown
  (int, IS_ENABLE_HERO), // nothing reads it
  (Ref<API_pvp_getDalvoraList::bonusInfo>, BONUS_INFO),
  (List<API_common::skillInfo>, SKILL_INFO)) } // its special rule: the first one's SKILL_DETAIL is shown
namespace API_pvp_getDalvoraList { RECORD(result,
  (List<API_pvp_getDalvoraList::dalvoraInfo>, dalvoraList),
  (List<API_common::talkInfo>, talkList), // the first is played above the list
  (int, errorCd), // COST_OVER (API_chara_setMainDeck): he is sent home
  (Ref<API_common::deliveryInfo>, deliveryInfo)) }
namespace API_pvp_getFreeBattleInfo { RECORD(areaInfo,
  (int, BATTLE_MAP_CODE), // MGDef::BATTLE_MAP_CODE
  (int, BATTLE_AREA_CODE), // comes back as `a_cd`, with 4002 as `e_cd`
  (Text, BATTLE_AREA_FILE_PATH)) } // nothing shows it
namespace API_pvp_getFreeBattleInfo { RECORD(result,
  (int, map_code), // MGDef::BATTLE_MAP_CODE
  (int, dalvora_code), // comes back as `a_cd`, with 4001 as `e_cd`
  (Text, DALVORA_FILE_PATH), // nothing shows it
  (int, WAIT_TIME), // seconds in which a challenge nearby must be answered
  (Text, PASSWORD_REGEX), // of which letters a watchword is made: "a-z0-9", without brackets
  (Text, PASSWORD_REGEX_TEXT), // the same in words
  (int, errorCd), // COST_OVER (API_chara_setMainDeck): he is sent home
  (Text, inviteMessage), // "{0}" becomes the watchword
  (Ref<API_pvp_getFreeBattleInfo::areaInfo>, myMascotBattleAreaInfo), // where his disciple fights
  (int, nearbyBattleRewardItemCode), // also its picture's FILE_PATH
  (int, currentNearbyBattleReward), // he has got so many today
  (int, maxNearbyBattleReward)) } // of so many
// Of this call and the next three, nothing reads `successFlg` and `errorCode`.
namespace API_pvp_setLocation { RECORD(result,
  (int, successFlg),
  (int, errorCode)) }
namespace API_pvp_getLocationPoolUserList { RECORD(result,
  (List<API_common::userInfo>, user_list),
  (int, successFlg),
  (int, errorCode),
  (int, polling)) } // seconds between two calls of getLocationPoolStatus
namespace API_pvp_setLocationPoolStatus {
/// Of a player among those nearby: a call's `status`, and what getLocationPoolStatus tells.
enum Status : int { Waiting = 1, Challenged = 3, Gone = 5 };
}
namespace API_pvp_setLocationPoolStatus { RECORD(result,
  (int, successFlg),
  (int, errorCode)) }
namespace API_pvp_getLocationPoolStatus { RECORD(result,
  (int, status), // API_pvp_setLocationPoolStatus::Status
  (Ref<API_common::userInfo>, challengerInfo),
  (int, battle_id), // the challenger's room, for joinGame
  (int, successFlg),
  (int, errorCode)) }
namespace API_pvp_getBattleList {
/// A call's `list_type`. `None` asks for the one with the call's `battle_id`; no call has `BattleID`.
enum class ListType : int { None, HighRanked, PickUp, MirvekAndFollow, Mine = 6, BattleID = 99 };
}
namespace API_pvp_getBattleList { RECORD(battleUserInfo,
  (Ref<API_common::userInfo>, userInfo),
  (Text, userRank),
  (List<API_common::charaInfo>, deckInfo),
  (Text, deckName)) }
namespace API_pvp_getBattleList { RECORD(battleInfo,
  (int, BATTLE_ID),
  (int, BATTLE_STATUS), // nothing reads it, nor VIEW_COUNT
  (int, VIEW_COUNT),
  (int, HANDCLAP_COUNT), // applause
  (int, ENABLE_VIEW), // it can be watched
  (int, VICTORY_DIV), // how it has ended for the owner: MGDef::RESULT. Nothing reads it, nor START_DATE
  (int, START_DATE),
  (Ref<API_pvp_getBattleList::battleUserInfo>, ownerInfo),
  (Ref<API_pvp_getBattleList::battleUserInfo>, challengerInfo),
  (Text, BattleDalvoraName)) }
namespace API_pvp_getBattleList { RECORD(result,
  (List<API_pvp_getBattleList::battleInfo>, battleList)) }
// The turns from a call's `get_turn` on, the same ones for both sides.
namespace API_pvp_getBattleLog { RECORD(result,
  (List<API_common::battleLog>, myBattleLog), // the owner's
  (List<API_common::battleLog>, enemyBattleLog),
  (int, victoryDiv), // not 0: it was broken off, with this MGDef::RESULT for the owner. Turns beside it aren't played
  (int, polling)) }
namespace API_pvp_endWatch { RECORD(result,
  (int, errorCode)) } // not 0: it is sent again
namespace API_pvp_reportBattle { RECORD(result,
  (int, SuccessFlg), // nothing reads it, nor LimitDate
  (Text, LimitDate),
  (Ref<API_common::errorInfo>, ErrorInfo)) } // shown to him, also when all went well

// Nothing calls the rest.
namespace API_pvp_getMascotOpponentList { RECORD(userInfo,
  (int, bID),
  (int, uid),
  (Text, uName),
  (Text, uIcon)) }
namespace API_pvp_getMascotOpponentList { RECORD(result,
  (int, bStatus),
  (int, errorCd),
  (int, mCd),
  (Text, mName),
  (Ref<API_pvp_getMascotOpponentList::userInfo>, opponentUserInfo)) }
namespace API_pvp_startWatch { RECORD(result,
  (int, bStatus),
  (int, errorCd)) }
namespace API_pvp_watchWait { RECORD(history,
  (int, USER_ID),
  (int, TURN),
  (int, DECK_ORDER),
  (int, POSITION_CODE),
  (int, FORECAST_FLG),
  (int, F_DECK_ORDER),
  (int, F_POSITION_CODE)) }
namespace API_pvp_watchWait { RECORD(result,
  (int, bStatus),
  (int, bID),
  (int, rndSeed),
  (List<API_pvp_watchWait::history>, history),
  (int, turn),
  (int, errorCd),
  (int, BET_COUNT),
  (int, HIT_COUNT)) }
namespace API_pvp_totoBet { RECORD(result,
  (int, set_success),
  (int, bStatus),
  (int, errorCd)) }
namespace API_pvp_waitLocation { RECORD(result,
  (List<API_common::userInfo>, user_list),
  (int, successFlg),
  (int, errorCode)) }
namespace API_pvp_waitMirvekBattle { RECORD(BattleInfo,
  (int, BATTLE_ID),
  (Text, MIRVEK_NAME)) }
namespace API_pvp_waitMirvekBattle { RECORD(result,
  (int, hasData),
  (int, poling),
  (Ref<API_pvp_waitMirvekBattle::BattleInfo>, battleInfo)) }
