#pragma once
#include "core/records/common.hpp"
#include "core/records/record.hpp"

namespace API_pvp_getOpponentList {
RECORD(opponentUserInfo, (int, bID), (int, uid), (Text, uName), (Text, uIcon))
}
namespace API_pvp_getOpponentList {
RECORD(tipsData, (Text, TALK_TEXT), (int, WAITING_TIME_ELAPSED), (Text, YES_BUTTON_TEXT), (Text, NO_BUTTON_TEXT),
       (Text, YES_ANSWER_TEXT), (Text, NO_ANSWER_TEXT))
}
namespace API_pvp_getOpponentList {
RECORD(tipsInfo, (Text, NAVI_NAME), (Text, NAVI_FILE_PATH), (Text, MATCHING_SUCCESS_TEXT),
       (List<API_pvp_getOpponentList::tipsData>, TALK_DATA_LIST))
}
namespace API_pvp_getOpponentList {
RECORD(result, (int, bStatus), (int, errorCd), (int, mCd), (Text, mName),
       (List<API_pvp_getOpponentList::opponentUserInfo>, opponentUserInfo),
       (Ref<API_pvp_getOpponentList::tipsInfo>, tipsInfo))
}
namespace API_pvp_startGame {
RECORD(result, (int, bStatus), (int, errorCd), (int, aCd), (Text, aName), (int, bID))
}
namespace API_pvp_joinGame {
RECORD(result, (int, bStatus), (int, errorCd), (int, rndSeed), (int, aCd), (Text, aName), (Text, aPath),
       (Ref<API_common::userInfo>, userInfo), (Ref<API_common::userInfo>, joinUserInfo), (int, isOnTheCase),
       (int, isMirvek), (int, isSuccession), (Text, heroFilePath), (Text, joinHeroFilePath), (Text, deckName),
       (Text, joinDeckName))
}
namespace API_pvp_joinWait {
RECORD(result, (int, bStatus), (int, errorCd), (int, rndSeed), (int, uid), (Text, uName), (Text, uIcon), (int, polling),
       (Ref<API_common::userInfo>, userInfo), (Ref<API_common::userInfo>, joinUserInfo), (int, isOnTheCase),
       (int, isMirvek), (int, isSuccession), (Text, heroFilePath), (Text, joinHeroFilePath), (Text, deckName),
       (Text, joinDeckName))
}
namespace API_pvp_formationWait {
RECORD(dInfo, (int, dID), (int, dOrder), (int, cID), (Text, cName), (Text, cIcon), (int, setNum), (int, mainFlg))
}
namespace API_pvp_formationWait {
RECORD(result, (int, bStatus), (int, errorCd), (List<API_pvp_formationWait::dInfo>, own_dInfo),
       (List<API_pvp_formationWait::dInfo>, dInfo), (int, is_Enemy_Escape))
}
namespace API_pvp_partyWait {
RECORD(dInfo, (int, dID), (int, dOrder), (int, cID), (Text, cName), (Text, cIcon), (int, setNum), (int, mainFlg))
}
namespace API_pvp_partyWait {
RECORD(result, (int, bStatus), (int, errorCd), (List<API_pvp_partyWait::dInfo>, dInfo), (int, polling))
}
namespace API_pvp_choiceWait {
RECORD(opponentHistory, (int, positionCd))
}
namespace API_pvp_choiceWait {
RECORD(forecastHistory, (int, turn), (int, opponentChoice), (int, is_for), (int, ownChoice), (int, own_is_for))
}
namespace API_pvp_choiceWait {
RECORD(reserveHistory, (int, deckCode), (int, reserveCode))
}
namespace API_pvp_choiceWait {
RECORD(result, (int, bStatus), (int, errorCd), (int, choice_d_order),
       (List<API_pvp_choiceWait::opponentHistory>, opponentHistory),
       (Ref<API_pvp_choiceWait::forecastHistory>, forecastHistory), (int, give_up), (int, polling), (int, turn),
       (List<API_pvp_choiceWait::reserveHistory>, reserveHistory),
       (List<API_pvp_choiceWait::opponentHistory>, ownHistory),
       (List<API_pvp_choiceWait::reserveHistory>, ownReserveHistory), (int, own_choice_d_order), (int, remainTime))
}
namespace API_pvp_turnWait {
RECORD(result, (int, errorCd), (int, bStatus), (int, remainTime), (int, give_up), (int, polling))
}
namespace API_pvp_checkEndGame {
RECORD(result, (int, errorCd), (int, successFlg))
}
namespace API_pvp_endGame {
RECORD(GradeInfo, (Text, gradeName), (int, minGradeVm), (int, maxGradeVm))
}
namespace API_pvp_endGame {
RECORD(AwardItemInfo, (Text, itemFilePath), (Text, itemName), (int, itemAcquisitionNum))
}
namespace API_pvp_endGame {
RECORD(AwardInfo, (Ref<API_pvp_endGame::GradeInfo>, beforeGradeInfo), (Ref<API_pvp_endGame::GradeInfo>, afterGradeInfo),
       (int, beforeVm), (int, afterVm), (int, beforeRaing), (int, afterRating), (int, isWinOnTheCase),
       (int, isSuccession), (int, isMirvekBattle), (Ref<API_pvp_endGame::AwardItemInfo>, awardItemInfo),
       (int, isMaxGrade))
}
namespace API_pvp_endGame {
RECORD(RankInfo, (Text, rankFilePath), (Text, nextRankName), (int, minRankRate), (int, maxRankRate))
}
namespace API_pvp_endGame {
RECORD(OfficialGameRankInfo, (Ref<API_pvp_endGame::RankInfo>, beforeRankInfo),
       (Ref<API_pvp_endGame::RankInfo>, afterRankInfo), (Text, otherText), (int, rankChangeState), (Text, helpText))
}
namespace API_pvp_endGame {
RECORD(TournamentInfo, (Text, tournamntFilePath), (Text, medalRankName), (Text, medalRankUpdateTimeText),
       (Text, otherText))
}
namespace API_pvp_endGame {
RECORD(result, (int, errorCd), (Ref<API_common::userInfo>, battleUserInfo), (Text, dalvoraName), (int, mascotId),
       (Text, mascotName), (int, pvpDiv), (Ref<API_pvp_endGame::AwardInfo>, awardInfo),
       (Ref<API_pvp_endGame::OfficialGameRankInfo>, rankInfo), (Ref<API_pvp_endGame::TournamentInfo>, tournamentInfo),
       (int, winningStreakNum), (int, replayId), (List<API_common::talkInfo>, talkList), (int, isMaxFollow),
       (int, displayDisabledDiv), (Ref<API_common::itemInfo>, nearbyBattleRewardItemInfo))
}
namespace API_pvp_getDalvoraList {
RECORD(heroInfo, (int, ITEM_CODE), (Text, ITEM_NAME), (Text, FILE_PATH))
}
namespace API_pvp_getDalvoraList {
RECORD(ticketInfo, (int, ITEM_CODE), (Text, ITEM_NAME), (Text, FILE_PATH), (int, REQUIRE_COUNT), (int, OWNER_COUNT))
}
namespace API_pvp_getDalvoraList {
RECORD(bonusInfo, (int, getExpFlg), (Text, FREE_TEXT), (int, BASE_EXP), (Text, MESSAGE))
}
namespace API_pvp_getDalvoraList {
RECORD(dalvoraInfo, (int, DALVORA_CODE), (Text, DALVORA_NAME), (Text, MAP_FILE_PATH), (Text, DALVORA_FILE_PATH),
       (int, TYPE_DIV), (int, LOCK_FLG), (Text, LOCK_DIALOG_TEXT), (Text, INFORMATION_TEXT), (Text, LIMIT_TEXT),
       (Text, SYMBOL_FILE_PATH), (int, BATTLE_MAP_CODE), (int, REQUIRE_RATE), (int, USER_RATE), (int, EVENT_CODE),
       (Text, START_DATE), (Text, END_DATE), (List<API_pvp_getDalvoraList::heroInfo>, ENABLE_HERO_LIST),
       (Ref<API_pvp_getDalvoraList::ticketInfo>, REQUIRE_TICKET_INFO), (int, IS_REQUIRE_ITEM_SHOP_ENABLE),
       (int, IS_PARTICIPATION), (int, IS_ENABLE_HERO), (Ref<API_pvp_getDalvoraList::bonusInfo>, BONUS_INFO),
       (List<API_common::skillInfo>, SKILL_INFO))
}
namespace API_pvp_getDalvoraList {
RECORD(result, (List<API_pvp_getDalvoraList::dalvoraInfo>, dalvoraList), (List<API_common::talkInfo>, talkList),
       (int, errorCd), (Ref<API_common::deliveryInfo>, deliveryInfo))
}
namespace API_pvp_getFreeBattleInfo {
RECORD(areaInfo, (int, BATTLE_MAP_CODE), (int, BATTLE_AREA_CODE), (Text, BATTLE_AREA_FILE_PATH))
}
namespace API_pvp_getFreeBattleInfo {
RECORD(result, (int, map_code), (int, dalvora_code), (Text, DALVORA_FILE_PATH), (int, WAIT_TIME),
       (Text, PASSWORD_REGEX), (Text, PASSWORD_REGEX_TEXT), (int, errorCd), (Text, inviteMessage),
       (Ref<API_pvp_getFreeBattleInfo::areaInfo>, myMascotBattleAreaInfo), (int, nearbyBattleRewardItemCode),
       (int, currentNearbyBattleReward), (int, maxNearbyBattleReward))
}
namespace API_pvp_setLocation {
RECORD(result, (int, successFlg), (int, errorCode))
}
namespace API_pvp_getLocationPoolUserList {
RECORD(result, (List<API_common::userInfo>, user_list), (int, successFlg), (int, errorCode), (int, polling))
}
namespace API_pvp_setLocationPoolStatus {
RECORD(result, (int, successFlg), (int, errorCode))
}
namespace API_pvp_getLocationPoolStatus {
RECORD(result, (int, status), (Ref<API_common::userInfo>, challengerInfo), (int, battle_id), (int, successFlg),
       (int, errorCode))
}
namespace API_pvp_getBattleList {
RECORD(battleUserInfo, (Ref<API_common::userInfo>, userInfo), (Text, userRank), (List<API_common::charaInfo>, deckInfo),
       (Text, deckName))
}
namespace API_pvp_getBattleList {
RECORD(battleInfo, (int, BATTLE_ID), (int, BATTLE_STATUS), (int, VIEW_COUNT), (int, HANDCLAP_COUNT), (int, ENABLE_VIEW),
       (int, VICTORY_DIV), (int, START_DATE), (Ref<API_pvp_getBattleList::battleUserInfo>, ownerInfo),
       (Ref<API_pvp_getBattleList::battleUserInfo>, challengerInfo), (Text, BattleDalvoraName))
}
namespace API_pvp_getBattleList {
RECORD(result, (List<API_pvp_getBattleList::battleInfo>, battleList))
}
namespace API_pvp_getBattleLog {
RECORD(result, (List<API_common::battleLog>, myBattleLog), (List<API_common::battleLog>, enemyBattleLog),
       (int, victoryDiv), (int, polling))
}
namespace API_pvp_endWatch {
RECORD(result, (int, errorCode))
}
namespace API_pvp_reportBattle {
RECORD(result, (int, SuccessFlg), (Text, LimitDate), (Ref<API_common::errorInfo>, ErrorInfo))
}
namespace API_pvp_getMascotOpponentList {
RECORD(userInfo, (int, bID), (int, uid), (Text, uName), (Text, uIcon))
}
namespace API_pvp_getMascotOpponentList {
RECORD(result, (int, bStatus), (int, errorCd), (int, mCd), (Text, mName),
       (Ref<API_pvp_getMascotOpponentList::userInfo>, opponentUserInfo))
}
namespace API_pvp_startWatch {
RECORD(result, (int, bStatus), (int, errorCd))
}
namespace API_pvp_watchWait {
RECORD(history, (int, USER_ID), (int, TURN), (int, DECK_ORDER), (int, POSITION_CODE), (int, FORECAST_FLG),
       (int, F_DECK_ORDER), (int, F_POSITION_CODE))
}
namespace API_pvp_watchWait {
RECORD(result, (int, bStatus), (int, bID), (int, rndSeed), (List<API_pvp_watchWait::history>, history), (int, turn),
       (int, errorCd), (int, BET_COUNT), (int, HIT_COUNT))
}
namespace API_pvp_totoBet {
RECORD(result, (int, set_success), (int, bStatus), (int, errorCd))
}
namespace API_pvp_waitLocation {
RECORD(result, (List<API_common::userInfo>, user_list), (int, successFlg), (int, errorCode))
}
namespace API_pvp_waitMirvekBattle {
RECORD(BattleInfo, (int, BATTLE_ID), (Text, MIRVEK_NAME))
}
namespace API_pvp_waitMirvekBattle {
RECORD(result, (int, hasData), (int, poling), (Ref<API_pvp_waitMirvekBattle::BattleInfo>, battleInfo))
}
