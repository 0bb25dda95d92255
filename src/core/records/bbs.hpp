#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_bbs_getMessageList {
/// What a board belongs to: `BBS_TYPE` of all records, and `bbs_type` of all calls. `Item` is a unit, `Mine` the
/// player's own board, `StageMaker` a made stage.
enum MessageTargetCodeDiv : int {
    User, Item, Disciple, FreeBattle, Rank, Period, Quest, Mine, Emblem, StageMaker, World, Gym };
/// A call's `request_div`: what the board's owner wrote, what others wrote to him, both, or what those wrote whom he
/// follows. Only of `Mine` is anything else asked than both.
enum RequestDiv : int { FromTarget, ToTarget, FromTargetAndToTarget, TimeLine };
/// A call's `order_div`: the latest first, or those with the most blossoms.
enum OrderDiv : int { Latest, Fovorite };
}
// Three lists of boards to write on.
namespace API_bbs_getAddressList { RECORD(addressInfo,
  (int, BBS_TYPE), // MessageTargetCodeDiv
  (Text, TARGET_NAME), // the bare name: the page adds の通信板
  (int, TARGET_CODE)) } // a player's, disciple's or gym's id, a unit's or stage's code; 0 for Mine and World
namespace API_bbs_getAddressList { RECORD(result,
  (List<API_bbs_getAddressList::addressInfo>, RecommendAddressList),
  (List<API_bbs_getAddressList::addressInfo>, FollowAddressList), // of those whom he follows
  (List<API_bbs_getAddressList::addressInfo>, RecentlyAddressList)) } // where he wrote last
namespace API_bbs_getMessageList { RECORD(result,
  (List<API_common::BbsInfo>, BbsList),
  (Text, TARGET_NAME), // nothing reads it, nor TARGET_CODE
  (int, TARGET_CODE)) }
// Nothing calls this.
namespace API_bbs_getRecommendList { RECORD(recommendBbsInfo,
  (int, BBS_TYPE),
  (Text, TARGET_NAME),
  (int, TARGET_CODE)) }
namespace API_bbs_getRecommendList { RECORD(result,
  (List<API_bbs_getRecommendList::recommendBbsInfo>, RecommendList)) }
// With `delete_msg_id` the call takes that message down.
namespace API_bbs_sendMessage { RECORD(result,
  (int, SuccessFlg), // else ErrorInfo tells him why not
  (int, MESSAGE_ID), // of the new message
  (Text, LimitDate), // nothing reads it
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_bbs_goodMessage { RECORD(result,
  (int, SuccessFlg),
  (int, USER_GOOD_FLG)) } // it has his blossom now
namespace API_bbs_reportMessage { RECORD(result,
  (int, SuccessFlg), // else ErrorInfo tells him why not
  (Text, LimitDate), // nothing reads it
  (Ref<API_common::errorInfo>, ErrorInfo)) }
// Nothing calls this.
namespace API_bbs_getAddressInfo { RECORD(addressInfo,
  (int, BBS_TYPE),
  (Text, TARGET_NAME),
  (int, TARGET_CODE)) }
namespace API_bbs_getAddressInfo { RECORD(result,
  (Ref<API_bbs_getAddressInfo::addressInfo>, addressInfo)) }
