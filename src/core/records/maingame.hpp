#pragma once
#include "core/records/record.hpp"

// Nothing calls this.
namespace API_maingame_result { RECORD(result,
  (int, errorCd)) }
