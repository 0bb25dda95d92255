#pragma once
#include "core/records/record.hpp"

namespace API_notice_getPushInfo { RECORD(pushInfo,
  (int, id),
  (Text, text),
  (int, notice_time)) }
namespace API_notice_getPushInfo { RECORD(result,
  (List<API_notice_getPushInfo::pushInfo>, pushList)) }
