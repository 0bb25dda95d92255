#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_follow_search {
/// A call's `status`: whom he follows, who follows him, those who do both, or whom he might like to follow. With
/// `search_uid` in its place one player is looked up.
enum Status { Followed = 1, Followers, Mirveks, Recommended };
}
namespace API_follow_search { RECORD(result,
  (List<API_common::userInfo>, userList),
  (int, maxCount),
  (int, errorCd),
  (int, remainFollowCount),
  (Text, inviteMessage),
  (int, newMirvekCount),
  (int, newFollowerCount)) }
namespace API_follow_updateStatus {
/// An `errorCode` of which he is told the reason: he follows as many as he can, the other has as many followers as he
/// can, or he follows him already.
enum ERROR_CODE {
    ERROR_CODE_A_FOLLOW_OWNER_LIMIT = 3104, ERROR_CODE_A_FOLLOW_OPPONENT_LIMIT, ERROR_CODE_A_FOLLOW_UPDATED };
}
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
