#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_maker_getInfo { RECORD(makerInfo,
  (int, CREATE_ENABLE_STATUS),
  (Text, CREATE_DIALOG_MESSAGE)) }
namespace API_maker_getInfo { RECORD(contestInfo,
  (Text, TRANSITION_URL)) }
namespace API_maker_getInfo { RECORD(makersWarInfo,
  (int, IS_GYM_MEMBER),
  (int, IS_MASTER),
  (int, IS_SET_STAGE),
  (int, IS_DISABLE)) }
namespace API_maker_getInfo { RECORD(result,
  (int, errorCode),
  (Ref<API_maker_getInfo::makerInfo>, makerInfo),
  (Ref<API_maker_getInfo::contestInfo>, contestInfo),
  (Ref<API_maker_getInfo::makersWarInfo>, makersWarInfo)) }
namespace API_maker_getEditInfo { RECORD(tagInfo,
  (int, TAG_CODE),
  (int, SELECTED_FLG)) }
namespace API_maker_getEditInfo { RECORD(backgroundInfo,
  (int, BACKGROUND_CODE),
  (Text, FILE_PATH),
  (int, SELECTED_FLG),
  (int, LIMITED_FLG)) }
namespace API_maker_getEditInfo { RECORD(fieldDropItemInfo,
  (int, ITEM_CODE),
  (Text, FILE_PATH),
  (int, SELECTED_FLG)) }
namespace API_maker_getEditInfo { RECORD(deckInfo,
  (int, DECK_ORDER),
  (int, ITEM_CODE),
  (int, POSITION_CODE)) }
namespace API_maker_getEditInfo { RECORD(result,
  (int, errorCode),
  (int, STAGE_CODE),
  (Text, TITLE),
  (List<API_maker_getEditInfo::tagInfo>, tagList),
  (List<API_maker_getEditInfo::backgroundInfo>, backgroundList),
  (int, FIELD_EFFECT_DIV),
  (int, LIMIT_TURN_DIV),
  (List<API_maker_getEditInfo::fieldDropItemInfo>, fieldDropItemList),
  (int, FIELD_ITEM_DROP_RATE_DIV),
  (int, ENEMY_PLAYER_THINK_DIV),
  (int, ENEMY_PLAYER_THINK_RANK_DIV),
  (List<API_maker_getEditInfo::deckInfo>, enemyDeckList),
  (int, GUARDIAN_DIV)) }
namespace API_maker_setEditInfo { RECORD(result,
  (int, errorCode),
  (int, STAGE_CODE)) }
namespace API_maker_setStageStatus {
/// A call's `action_div`.
enum Action { Publish = 1, Delete };
}
namespace API_maker_setStageStatus { RECORD(result,
  (int, errorCode)) }
namespace API_maker_getStageList { RECORD(charaInfo,
  (int, ITEM_CODE),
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
  (Text, USER_NAME),
  (int, CHALLENGER_COUNT),
  (int, WINNER_COUNT),
  (int, GOOD_COUNT),
  (int, FAVORITE_FLG),
  (int, STATUS),
  (int, CHALLENGER_FLG),
  (int, WINNER_FLG),
  (int, GOOD_FLG)) }
namespace API_maker_getStageList { RECORD(result,
  (int, errorCode),
  (List<API_maker_getStageList::stageInfo>, stageList),
  (int, stageCount),
  (int, stageLimitCount)) }
namespace API_maker_getStageInfo { RECORD(deckInfo,
  (Ref<API_common::charaInfo>, charaInfo),
  (int, DECK_ORDER),
  (int, POSITION_CODE)) }
namespace API_maker_getStageInfo { RECORD(stageInfo,
  (int, STAGE_CODE),
  (Text, TITLE),
  (int, LIMIT_TURN),
  (int, FIELD_EFFECT_DIV),
  (List<API_maker_getStageInfo::deckInfo>, enemyDeckList),
  (int, STATUS),
  (int, WAR_STAGE_ID),
  (int, warPoint),
  (int, robWarPoint),
  (int, lossWarPoint),
  (int, defenseLevel),
  (int, lossWarPointRate),
  (int, makerswarChallengeable)) }
namespace API_maker_getStageInfo { RECORD(result,
  (int, errorCode),
  (Ref<API_maker_getStageInfo::stageInfo>, stageInfo),
  (int, currentMakerswarStageCode),
  (int, canSetMakerswarFlg)) }
namespace API_maker_getWarStageList { RECORD(charaInfo,
  (int, ITEM_CODE),
  (int, RARE_RANK),
  (Text, FILE_PATH)) }
namespace API_maker_getWarStageList { RECORD(deckInfo,
  (Ref<API_maker_getWarStageList::charaInfo>, charaInfo),
  (int, DECK_ORDER),
  (int, POSITION_CODE)) }
namespace API_maker_getWarStageList { RECORD(tagInfo,
  (int, TAG_CODE)) }
namespace API_maker_getWarStageList { RECORD(stageInfo,
  (int, WAR_STAGE_ID),
  (int, STAGE_CODE),
  (Text, TITLE),
  (List<API_maker_getWarStageList::deckInfo>, enemyDeckList),
  (List<API_maker_getWarStageList::tagInfo>, tagList),
  (Text, USER_NAME),
  (int, CHALLENGER_COUNT),
  (int, WINNER_COUNT),
  (int, DEFENSE_COUNT),
  (int, FAVORITE_FLG),
  (int, STATUS),
  (int, CHALLENGER_FLG),
  (int, WINNER_FLG),
  (int, DEFENSE_FLG),
  (int, warPoint),
  (int, robWarPoint),
  (int, lossWarPoint),
  (int, lossWarPointRate),
  (int, defenseLevel),
  (int, makerswarChallengeable)) }
namespace API_maker_getWarStageList { RECORD(result,
  (int, errorCode),
  (List<API_maker_getWarStageList::stageInfo>, stageList),
  (int, warPoint),
  (int, bestWarPoint),
  (int, remainingSeconds)) }
namespace API_maker_startGame { RECORD(result,
  (int, errorCode),
  (int, battle_id)) }
namespace API_maker_endGame { RECORD(result,
  (int, errorCode),
  (int, stage_code),
  (int, pageDiv),
  (Ref<API_common::userInfo>, battleUserInfo),
  (int, isMaxFollow),
  (int, favoriteFlg),
  (int, goodFlg),
  (int, stageOwnerFlg),
  (int, warStageId),
  (int, robWarPoint)) }
namespace API_maker_setGood { RECORD(result,
  (int, errorCode)) }
namespace API_maker_setFavorite {
/// A call's `action_div`, here and for `API_maker_setGood`.
enum Action { Add = 1, Remove };
}
namespace API_maker_setFavorite { RECORD(result,
  (int, errorCode)) }
