#pragma once
#include "core/records/record.hpp"

// Words that names and posts mustn't have. Nothing calls this: it has no endpoint.
namespace API_ngword_nGWord { RECORD(result,
  (int, version),
  (Text, listNGword)) } // with "," between them
