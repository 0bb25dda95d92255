#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_bbs_getAddressList { RECORD(addressInfo,
  (int, BBS_TYPE),
  (Text, TARGET_NAME),
  (int, TARGET_CODE)) }
namespace API_bbs_getAddressList { RECORD(result,
  (List<API_bbs_getAddressList::addressInfo>, RecommendAddressList),
  (List<API_bbs_getAddressList::addressInfo>, FollowAddressList),
  (List<API_bbs_getAddressList::addressInfo>, RecentlyAddressList)) }
namespace API_bbs_getMessageList { RECORD(result,
  (List<API_common::BbsInfo>, BbsList),
  (Text, TARGET_NAME),
  (int, TARGET_CODE)) }
namespace API_bbs_getRecommendList { RECORD(recommendBbsInfo,
  (int, BBS_TYPE),
  (Text, TARGET_NAME),
  (int, TARGET_CODE)) }
namespace API_bbs_getRecommendList { RECORD(result,
  (List<API_bbs_getRecommendList::recommendBbsInfo>, RecommendList)) }
namespace API_bbs_sendMessage { RECORD(result,
  (int, SuccessFlg),
  (int, MESSAGE_ID),
  (Text, LimitDate),
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_bbs_goodMessage { RECORD(result,
  (int, SuccessFlg),
  (int, USER_GOOD_FLG)) }
namespace API_bbs_reportMessage { RECORD(result,
  (int, SuccessFlg),
  (Text, LimitDate),
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_bbs_getAddressInfo { RECORD(addressInfo,
  (int, BBS_TYPE),
  (Text, TARGET_NAME),
  (int, TARGET_CODE)) }
namespace API_bbs_getAddressInfo { RECORD(result,
  (Ref<API_bbs_getAddressInfo::addressInfo>, addressInfo)) }
