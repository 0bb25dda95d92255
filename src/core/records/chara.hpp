#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

// Nothing calls this, nor API_chara_getDeckPosition.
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
// The call has the deck's units as `position_code_1`, the hero, to `position_code_9`: their CHARA_ID, or 0.
namespace API_chara_setDeckPosition { RECORD(result,
  (int, isSuccess)) }
namespace API_chara_setMainDeck {
/// A call's `change_type`.
enum ChangeType : int { DeckInUse, CurrentHero, DisciplesHero };
/// The `errorCode` of every call that refuses a deck because it costs more than its hero allows.
enum ERROR_CODE : int { NONE, COST_OVER = 3111 };
}
namespace API_chara_setMainDeck { RECORD(result,
  (int, isSuccess), // nothing reads it
  (int, errorCode)) } // ERROR_CODE
namespace API_chara_setDeckInfo { RECORD(result,
  (Text, deck_name), // as it was stored; "": as he typed it
  (int, errorCode)) }
namespace API_chara_updateMascot {
/// A call's `action_div`.
enum Action : int { Choose = 1, Rename };
}
namespace API_chara_updateMascot { RECORD(result,
  (int, isSuccess), // nothing reads it
  (int, errorCd)) }
// Nothing calls this, nor API_chara_getMiniCharaList.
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
enum Choice : int { Keep = 1, Mix, Crystals };
}
namespace API_chara_selectOverlapProcessing { RECORD(result,
  (int, ResultDiv), // below 0: it was settled before, on another device
  (Ref<API_common::getUnitResult>, LevelUpInfo)) } // after Mix: how his own unit stands now
namespace API_chara_getSaleList { RECORD(SaleCharaInfo,
  (Ref<API_common::charaInfo>, charaInfo), // CHARA_ID 0: he hasn't got it
  (int, enableSaleFlg), // nothing reads it
  (int, sellingPrice), // the crystals that he gets; 0: it has gained nothing that could be turned back
  (Text, endDate), // when its sale ends
  (int, saleLimitCount), // how often he may turn it back; 0: without a limit
  (int, remainSaleCount)) } // how often he still may
// The servants whose Exp the merchant turns back into crystals. None: his page has no such button.
namespace API_chara_getSaleList { RECORD(result,
  (List<API_chara_getSaleList::SaleCharaInfo>, saleCharaList),
  (int, dustPoint)) } // his soul crystals
namespace API_chara_sellChara { RECORD(result,
  (int, errorCd), // API_ERROR_CODE::A_OUT_OF_PERIOD: its sale has ended
  (Ref<API_common::charaInfo>, charaInfo), // it stays his, at level 1 again
  (int, beforeDustPoint), // nothing reads it
  (int, afterDustPoint)) } // his soul crystals now
// How a list is read that comes in pages: the next calls have `offset`, from 1, and `limit`.
namespace API_chara_getSkinListSetting { RECORD(result,
  (int, total), // units that have skins
  (int, getNum)) } // how many make a page; 0: one page has all
namespace API_chara_getSkinList { RECORD(result,
  (List<API_common::charaInfo>, aryCharaInfo)) } // the page's, each with its SKIN_LIST
namespace API_chara_setSkin { RECORD(result,
  (int, errorCode)) }
namespace API_chara_setLock {
/// A call's `action_div`, and a unit's `OWNER_LOCK_FLG`.
enum LockAction : int { Lock = 1, Release };
}
namespace API_chara_setLock { RECORD(result,
  (int, errorCode), // API_ERROR_CODE::A_OUT_OF_RANGE: he would have too many
  (int, lockCount)) } // how many he has now
namespace API_chara_getLockList { RECORD(lockInfo,
  (Ref<API_common::charaInfo>, charaInfo)) }
namespace API_chara_getLockList { RECORD(result,
  (List<API_chara_getLockList::lockInfo>, lockList),
  (int, lockLimitCount)) } // how many he may have
namespace API_chara_getObtainMeans { RECORD(result,
  (Ref<API_common::obtainMeansUnitInfo>, obtainMeansInfo)) } // the unit first, then what it takes to get it
// A calendar of when and where he can get the units that he has locked on to.
namespace API_chara_getObtainPlan { RECORD(result,
  (Text, current_date), // now: the calendar begins with this day
  (List<API_common::obtainMeansUnitInfo>, obtainMeansList)) }
