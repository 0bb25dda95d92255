#pragma once
#include "core/records/record.hpp"

namespace API_mission_getMissionList {
/// A mission's `MISSION_DIV`: its counts are whole numbers, or tenths as a rating has them.
enum MissionDiv { CountsInOnes = 1, CountsInTenths };
/// A mission's `CLEAR_FLG`. `NOT_RECEIVE`: it is cleared, and its reward waits.
enum MISSION_CLEAR_DIV { NOT_CLEAR, NOT_RECEIVE, RECEIVED };
}
namespace API_mission_getMissionList { RECORD(mission_info,
  (int, MISSION_CODE),
  (int, MISSION_DIV),
  (Text, TITLE),
  (Text, DETAIL),
  (int, COUNT),
  (int, USER_COUNT),
  (int, CLEAR_FLG),
  (Text, CLEAR_DATE),
  (int, RANDOM_FLG),
  (int, REWARD_ITEM_CODE),
  (Text, REWARD_ITEM_NAME),
  (Text, REWARD_FILE_PATH),
  (int, REWARD_ITEM_AMOUNT),
  (int, MISSION_PAGE_DIV),
  (Text, START_DATE),
  (Text, END_DATE),
  (Text, LIMIT_DATE)) }
namespace API_mission_getMissionList { RECORD(result,
  (List<API_mission_getMissionList::mission_info>, mission_list),
  (Ref<API_mission_getMissionList::mission_info>, secret_mission_info),
  (Text, border_date),
  (Text, current_date)) }
namespace API_mission_getMissionReward { RECORD(itemInfo,
  (int, ITEM_CODE),
  (Text, ITEM_NAME),
  (Text, FILE_PATH),
  (Text, ITEM_DETAIL),
  (int, AMOUNT)) }
namespace API_mission_getMissionReward { RECORD(result,
  (int, successFlg),
  (int, errorCode),
  (Ref<API_mission_getMissionReward::itemInfo>, itemInfo),
  (int, CurrentVm),
  (int, CurrentGem)) }
namespace API_mission_getList { RECORD(missionInfo,
  (int, MISSION_CODE),
  (Text, TITLE),
  (Text, DESCRIPTION),
  (Text, MISSION_DIV),
  (int, CLEAR_FLG),
  (int, REWARD_ITEM_CODE),
  (Text, REWARD_ITEM_NAME),
  (Text, REWARD_ITEM_FILE_PATH),
  (int, REWARD_ITEM_AMOUNT),
  (int, USER_CLEAR_COUNT),
  (int, TOTAL_COUNT)) }
namespace API_mission_getList { RECORD(result,
  (List<API_mission_getList::missionInfo>, missionInfoList)) }
namespace API_mission_reportClear { RECORD(result,
  (int, clearResult)) }
namespace API_mission_setMissionCount { RECORD(result,
  (int, success_flg)) }
