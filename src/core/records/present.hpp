#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_present_getList { RECORD(presentInfo,
  (int, REG_ID),
  (Text, PRESENT_TITLE),
  (int, ITEM_CODE),
  (int, ITEM_DIV_CODE),
  (Text, ITEM_NAME),
  (int, COUNT),
  (Text, UNIT_NAME),
  (Text, FILE_PATH),
  (Text, SEND_DATE),
  (Text, DEADLINE_DATE)) }
namespace API_present_getList { RECORD(result,
  (int, total),
  (List<API_present_getList::presentInfo>, presentInfoList)) }
namespace API_present_receivePresent { RECORD(result,
  (int, CurrentVm),
  (int, CurrentGem),
  (List<API_common::getUnitResult>, presentCharaList),
  (Ref<API_common::deliveryInfo>, deliveryInfo),
  (Ref<API_common::errorInfo>, ErrorInfo)) }
