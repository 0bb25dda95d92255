#pragma once
#include "core/records/record.hpp"

// What the device announces while he is away. It asks again each day.
namespace API_notice_getPushInfo { RECORD(pushInfo,
  (int, id), // LocalPush::NOTIFICATION_TYPE
  (Text, text),
  (int, notice_time)) } // seconds from now
namespace API_notice_getPushInfo { RECORD(result,
  (List<API_notice_getPushInfo::pushInfo>, pushList)) }
