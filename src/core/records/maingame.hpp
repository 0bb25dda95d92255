#pragma once
#include "core/records/record.hpp"

namespace API_maingame_result { RECORD(result,
  (int, errorCd)) }
