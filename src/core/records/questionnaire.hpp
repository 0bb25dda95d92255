#pragma once
#include "core/records/record.hpp"

namespace API_questionnaire_execute { RECORD(result,
  (int, errorCode),
  (Text, url)) }
