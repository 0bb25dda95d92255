#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

// Nothing calls this: the presents come with API_user_mainPage.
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
// The call names the goods' REG_ID as `reg_id1` to `reg_idN`, and N as `request_count`.
namespace API_present_receivePresent { RECORD(result,
  (int, CurrentVm), // his stars
  (int, CurrentGem), // all his gems
  (List<API_common::getUnitResult>, presentCharaList), // the servants among them, for him to see them arrive
  (Ref<API_common::deliveryInfo>, deliveryInfo), // none: home keeps what it has
  (Ref<API_common::errorInfo>, ErrorInfo)) } // with an errorCode above 0: a refusal, whose texts he reads
