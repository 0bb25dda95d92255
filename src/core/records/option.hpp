#pragma once
#include "core/records/record.hpp"

namespace API_option_getCurrencyInfo { RECORD(result,
  (int, freeCnt),
  (int, purchaseCnt)) }
