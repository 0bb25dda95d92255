#pragma once
#include "core/records/record.hpp"

// Nothing calls these.
namespace API_create_startCreate { RECORD(result,
  (int, successFlg),
  (int, errorCode),
  (int, CurrentVm),
  (int, CurrentGem),
  (Text, END_DATE)) }
namespace API_create_instantCreate { RECORD(result,
  (int, successFlg),
  (int, errorCode),
  (int, CurrentVm),
  (int, CurrentGem)) }
namespace API_create_getItem { RECORD(result,
  (int, successFlg),
  (int, errorCode)) }
