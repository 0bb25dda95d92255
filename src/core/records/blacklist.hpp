#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_blacklist_getList { RECORD(result,
  (List<API_common::userInfo>, UserList)) }
namespace API_blacklist_setList { RECORD(result,
  (int, SuccessFlg)) }
