#pragma once
#include "core/records/record.hpp"

namespace API_ngword_nGWord { RECORD(result,
  (int, version),
  (Text, listNGword)) }
