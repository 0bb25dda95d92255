#pragma once
#include "core/records/record.hpp"

namespace API_questionnaire_execute {
/// A call's `select`. `Later`: he is to be asked again.
enum Select : int { No, Yes, Later };
}
namespace API_questionnaire_execute { RECORD(result,
  (int, errorCode), // nothing reads it
  (Text, url)) } // opened in the browser; "": that was all
