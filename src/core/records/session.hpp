#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_session_check { RECORD(result,
  (Text, TQSession),
  (int, SessionStatus),
  (Ref<API_common::sessionInfo>, SessionInfo),
  (int, NGWORD_VERSION),
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_session_update { RECORD(result,
  (Text, TQSession),
  (Ref<API_common::errorInfo>, ErrorInfo)) }
namespace API_session_extend { RECORD(result,
  (Ref<API_common::errorInfo>, ErrorInfo)) }
