#pragma once
#include "core/records/record.hpp"

namespace API_lobi_getExid { RECORD(result,
  (Text, exid),
  (Text, iv)) }
