#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_follow_search {
/// A call's `status`: whom he follows, who follows him, those who do both, or whom he might like to follow. With
/// `search_uid` in its place one player is looked up.
enum Status : int { Followed = 1, Followers, Mirveks, Recommended };
}
namespace API_follow_search { RECORD(result,
  (List<API_common::userInfo>, userList),
  (int, maxCount), // how many that list can hold
  (int, errorCd), // nothing reads it
  (int, remainFollowCount), // how many more he can follow
  (Text, inviteMessage), // what he sends to friends; {0} is his id
  (int, newMirvekCount), // how many have followed him back since he last saw that list
  (int, newFollowerCount)) } // how many have followed him since he last saw that one
namespace API_follow_updateStatus {
/// An `errorCode` of which he is told the reason: he follows as many as he can, the other has as many followers as he
/// can, or he follows him already.
enum ERROR_CODE : int {
    ERROR_CODE_A_FOLLOW_OWNER_LIMIT = 3104, ERROR_CODE_A_FOLLOW_OPPONENT_LIMIT, ERROR_CODE_A_FOLLOW_UPDATED };
}
// The call has `status` 1 to follow, 0 to end that.
namespace API_follow_updateStatus { RECORD(result,
  (int, successFlg), // nothing reads it
  (int, errorCode), // ERROR_CODE
  (Ref<API_common::userInfo>, targetUserInfo)) } // the other as he stands now, after a refusal too
// The battles of those whom he follows, each told once: home shows them as banners.
namespace API_follow_getCurrentBattleList { RECORD(currentBattleInfo,
  (int, BATTLE_ID),
  (Text, USER_NAME),
  (Text, dispTitle), // "": the client's own words
  (Text, dispMessage)) } // what the banner's button asks him; "": the client's own words
namespace API_follow_getCurrentBattleList { RECORD(result,
  (List<API_follow_getCurrentBattleList::currentBattleInfo>, userBattleList),
  (int, pollingFlg), // 0: home asks no more
  (int, polling)) } // seconds until it asks again, when there is no battle
