#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_blacklist_getList { RECORD(result,
  (List<API_common::userInfo>, UserList)) }
// The call has `del_flg` 0 to block, 1 to end that.
namespace API_blacklist_setList { RECORD(result,
  (int, SuccessFlg)) }
