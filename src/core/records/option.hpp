#pragma once
#include "core/records/record.hpp"

// Nothing calls this.
namespace API_option_getCurrencyInfo { RECORD(result,
  (int, freeCnt),
  (int, purchaseCnt)) }
