#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_session_check {
/// `SessionStatus`: 1 and 3 are good too, and every other number refuses him. Then he is told why, and may have this
/// device forget its account.
enum Status : int { KeepsAccount = -1, Good, OffersUpdate = 2, Refused = 4 };
}
// The title asks this first.
namespace API_session_check { RECORD(result,
  (Text, TQSession), // nothing reads it
  (int, SessionStatus), // Status
  (Ref<API_common::sessionInfo>, SessionInfo), // the device goes on with this account, unless it is `KeepsAccount`
  (int, NGWORD_VERSION), // nothing reads it
  (Ref<API_common::errorInfo>, ErrorInfo)) } // what an update offers him, or why he is refused
// He has agreed to what the check offered.
namespace API_session_update { RECORD(result,
  (Text, TQSession), // nothing reads it
  (Ref<API_common::errorInfo>, ErrorInfo)) } // none when it was done
// Nothing calls this.
namespace API_session_extend { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
