#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_chara_getList { RECORD(result,
  (int, total),
  (List<API_common::charaInfo>, aryCharaInfo)) }
namespace API_chara_getDeckPosition { RECORD(CHARA_INFO_LIST,
  (int, POSITION_CODE),
  (int, CHARA_ID),
  (int, LEADER_FLG)) }
namespace API_chara_getDeckPosition { RECORD(result,
  (int, DECK_CODE),
  (int, MAIN_FLG),
  (int, DRAGON_ID),
  (int, MINICHARA_ID),
  (List<API_chara_getDeckPosition::CHARA_INFO_LIST>, CHARA_INFO_LIST)) }
namespace API_chara_setDeckPosition { RECORD(result,
  (int, isSuccess)) }
namespace API_chara_setMainDeck {
/// A call's `change_type`.
enum ChangeType { DeckInUse, CurrentHero, DisciplesHero };
/// The `errorCode` of every call that refuses a deck because it costs more than its hero allows.
enum ERROR_CODE { NONE, COST_OVER = 3111 };
}
namespace API_chara_setMainDeck { RECORD(result,
  (int, isSuccess),
  (int, errorCode)) }
namespace API_chara_setDeckInfo { RECORD(result,
  (Text, deck_name),
  (int, errorCode)) }
namespace API_chara_updateMascot {
/// A call's `action_div`.
enum Action { Choose = 1, Rename };
}
namespace API_chara_updateMascot { RECORD(result,
  (int, isSuccess),
  (int, errorCd)) }
namespace API_chara_getDragonList { RECORD(dragonInfoList,
  (int, ID),
  (Text, NAME),
  (Text, FILE_PATH),
  (Text, TEXT)) }
namespace API_chara_getDragonList { RECORD(result,
  (List<API_chara_getDragonList::dragonInfoList>, dragonInfoListList)) }
namespace API_chara_getMiniCharaList { RECORD(minicharaInfoList,
  (int, ID),
  (Text, NAME),
  (Text, FILE_PATH),
  (Text, TEXT)) }
namespace API_chara_getMiniCharaList { RECORD(result,
  (List<API_chara_getMiniCharaList::minicharaInfoList>, minicharaInfoList)) }
namespace API_chara_selectOverlapProcessing {
/// A call's `result_div`, here and in the tutorial: what becomes of a unit that has just arrived. A new one is kept;
/// of a second copy its own unit gains Exp, or it becomes crystals.
enum Choice { Keep = 1, Mix, Crystals };
}
namespace API_chara_selectOverlapProcessing { RECORD(result,
  (int, ResultDiv),
  (Ref<API_common::getUnitResult>, LevelUpInfo)) }
namespace API_chara_getSaleList { RECORD(SaleCharaInfo,
  (Ref<API_common::charaInfo>, charaInfo),
  (int, enableSaleFlg),
  (int, sellingPrice),
  (Text, endDate),
  (int, saleLimitCount),
  (int, remainSaleCount)) }
namespace API_chara_getSaleList { RECORD(result,
  (List<API_chara_getSaleList::SaleCharaInfo>, saleCharaList),
  (int, dustPoint)) }
namespace API_chara_sellChara { RECORD(result,
  (int, errorCd),
  (Ref<API_common::charaInfo>, charaInfo),
  (int, beforeDustPoint),
  (int, afterDustPoint)) }
namespace API_chara_getSkinListSetting { RECORD(result,
  (int, total),
  (int, getNum)) }
namespace API_chara_getSkinList { RECORD(result,
  (List<API_common::charaInfo>, aryCharaInfo)) }
namespace API_chara_setSkin { RECORD(result,
  (int, errorCode)) }
namespace API_chara_setLock {
/// A call's `action_div`, and a unit's `OWNER_LOCK_FLG`.
enum LockAction { Lock = 1, Release };
}
namespace API_chara_setLock { RECORD(result,
  (int, errorCode),
  (int, lockCount)) }
namespace API_chara_getLockList { RECORD(lockInfo,
  (Ref<API_common::charaInfo>, charaInfo)) }
namespace API_chara_getLockList { RECORD(result,
  (List<API_chara_getLockList::lockInfo>, lockList),
  (int, lockLimitCount)) }
namespace API_chara_getObtainMeans { RECORD(result,
  (Ref<API_common::obtainMeansUnitInfo>, obtainMeansInfo)) }
namespace API_chara_getObtainPlan { RECORD(result,
  (Text, current_date),
  (List<API_common::obtainMeansUnitInfo>, obtainMeansList)) }
