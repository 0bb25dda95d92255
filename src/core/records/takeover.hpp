#pragma once
#include "core/records/record.hpp"

namespace API_takeover_getCode { RECORD(result,
  (Text, takeOverCode)) }
namespace API_takeover_registerCode { RECORD(result,
  (int, USER_ID),
  (Text, USER_NAME),
  (Text, PASSWORD),
  (Text, CTX)) }
namespace API_takeover_setTwitterToken { RECORD(result,
  (int, is_twitter_auth),
  (Text, error),
  (int, errorCode)) }
namespace API_takeover_TwitterLogin { RECORD(result,
  (int, USER_ID),
  (Text, USER_NAME),
  (Text, PASSWORD),
  (Text, CTX),
  (int, errorCode)) }
namespace API_takeover_generateNewPassword { RECORD(result,
  (Text, PASSWORD),
  (Text, UID),
  (int, versionNGW)) }
