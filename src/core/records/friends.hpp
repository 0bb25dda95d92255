#pragma once
#include "core/records/record.hpp"

// Nothing calls these.
namespace API_friends_search { RECORD(friendInfo,
  (int, USER_ID),
  (Text, USER_NAME),
  (Text, ICON_FILE_PATH),
  (Text, LOGIN_DATE),
  (int, STATUS),
  (int, TOTAL_PARAM),
  (int, LEVEL)) }
namespace API_friends_search { RECORD(result,
  (List<API_friends_search::friendInfo>, friendList),
  (int, FRIEND_COUNT),
  (int, LIMIT_COUNT)) }
namespace API_friends_request { RECORD(result,
  (int, SUM_FRIENDS),
  (int, ERR_CODE)) }
namespace API_friends_UpdateStatus { RECORD(result,
  (int, STATUS),
  (int, ERR_CODE)) }
