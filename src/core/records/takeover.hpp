#pragma once
#include "core/records/record.hpp"

// The call brings his settings as `ctx`, sealed: another device gets them as CTX.
namespace API_takeover_getCode { RECORD(result,
  (Text, takeOverCode)) } // he types it there, with his id
// An account, as sessionInfo. It is taken over when all is there.
namespace API_takeover_registerCode { RECORD(result,
  (int, USER_ID), // -1: the code is wrong
  (Text, USER_NAME),
  (Text, PASSWORD),
  (Text, CTX)) }
namespace API_takeover_setTwitterToken { RECORD(result,
  (int, is_twitter_auth), // 1: the account is linked; else the device forgets the tokens
  (Text, error), // why not, as he reads it
  (int, errorCode)) } // nothing reads it
namespace API_takeover_TwitterLogin {
/// Its `errorCode`. `NotLinked`: that Twitter account has none here.
enum ErrorCode : int { UnknownToken = 3107, NotLinked = 3110 };
}
// An account, as sessionInfo.
namespace API_takeover_TwitterLogin { RECORD(result,
  (int, USER_ID),
  (Text, USER_NAME), // "": the one in the settings stays
  (Text, PASSWORD),
  (Text, CTX),
  (int, errorCode)) } // ErrorCode
// Nothing calls this.
namespace API_takeover_generateNewPassword { RECORD(result,
  (Text, PASSWORD),
  (Text, UID),
  (int, versionNGW)) }
