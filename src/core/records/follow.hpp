#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_follow_search { RECORD(result,
  (List<API_common::userInfo>, userList),
  (int, maxCount),
  (int, errorCd),
  (int, remainFollowCount),
  (Text, inviteMessage),
  (int, newMirvekCount),
  (int, newFollowerCount)) }
namespace API_follow_updateStatus { RECORD(result,
  (int, successFlg),
  (int, errorCode),
  (Ref<API_common::userInfo>, targetUserInfo)) }
namespace API_follow_getCurrentBattleList { RECORD(currentBattleInfo,
  (int, BATTLE_ID),
  (Text, USER_NAME),
  (Text, dispTitle),
  (Text, dispMessage)) }
namespace API_follow_getCurrentBattleList { RECORD(result,
  (List<API_follow_getCurrentBattleList::currentBattleInfo>, userBattleList),
  (int, pollingFlg),
  (int, polling)) }
