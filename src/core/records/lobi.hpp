#pragma once
#include "core/records/record.hpp"

// Nothing calls this.
namespace API_lobi_getExid { RECORD(result,
  (Text, exid),
  (Text, iv)) }
