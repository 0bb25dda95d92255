#pragma once
#include "core/records/record.hpp"

namespace API_mission_getMissionList {
/// A mission's `MISSION_DIV`: its counts are whole numbers, or tenths as a rating has them.
enum MissionDiv : int { CountsInOnes = 1, CountsInTenths };
/// A mission's `CLEAR_FLG`. `NOT_RECEIVE`: it is cleared, and its reward waits.
enum MISSION_CLEAR_DIV : int { NOT_CLEAR, NOT_RECEIVE, RECEIVED };
}
namespace API_mission_getMissionList { RECORD(mission_info,
  (int, MISSION_CODE), // sent back for the reward
  (int, MISSION_DIV), // MissionDiv
  (Text, TITLE),
  (Text, DETAIL), // of a secret mission: what the secret was, told with the reward
  (int, COUNT), // the goal
  (int, USER_COUNT), // how far he has come, COUNT at most
  (int, CLEAR_FLG), // MISSION_CLEAR_DIV
  (Text, CLEAR_DATE), // nothing reads it
  (int, RANDOM_FLG), // the secret one, whose button leads nowhere
  (int, REWARD_ITEM_CODE), // nothing reads it
  (Text, REWARD_ITEM_NAME),
  (Text, REWARD_FILE_PATH),
  (int, REWARD_ITEM_AMOUNT),
  (int, MISSION_PAGE_DIV), // where its button leads: 0 home, 1 quests, 2 versus, 3 free battles, 4 heroes' stories
  (Text, START_DATE), // nothing reads these three
  (Text, END_DATE),
  (Text, LIMIT_DATE)) }
namespace API_mission_getMissionList { RECORD(result,
  (List<API_mission_getMissionList::mission_info>, mission_list),
  (Ref<API_mission_getMissionList::mission_info>, secret_mission_info), // today's; none: there is none
  (Text, border_date), // when the day ends, and with it the secret one: the list is fetched anew
  (Text, current_date)) } // now: a device's clock may be set differently
namespace API_mission_getMissionReward { RECORD(itemInfo,
  (int, ITEM_CODE), // nothing reads it
  (Text, ITEM_NAME),
  (Text, FILE_PATH),
  (Text, ITEM_DETAIL), // nothing reads it
  (int, AMOUNT)) }
namespace API_mission_getMissionReward { RECORD(result,
  (int, successFlg), // 0: there was nothing to fetch
  (int, errorCode), // nothing reads it
  (Ref<API_mission_getMissionReward::itemInfo>, itemInfo), // what he has got
  (int, CurrentVm), // nothing reads it, nor CurrentGem: the balances of `baseParam` count
  (int, CurrentGem)) }
// Nothing calls this, nor those that follow.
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
