#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

// Nothing calls what is in this file.
namespace API_debug_getSkillData { RECORD(result,
  (Ref<API_common::skillInfo>, skillInfo)) }
namespace API_debug_getTestData { RECORD(result,
  (Text, testData)) }
namespace API_debug_setTestData { RECORD(result,
  (int, isSuccess)) }
