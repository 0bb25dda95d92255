#pragma once
#include "core/records/record.hpp"

// Nothing calls these.
namespace API_mix_getList { RECORD(materialInfo,
  (int, ITEM_CODE),
  (int, AMOUNT),
  (int, COUNT)) }
namespace API_mix_getList { RECORD(resultInfo,
  (int, ITEM_CODE),
  (int, HIT_RATE),
  (int, AMOUNT)) }
namespace API_mix_getList { RECORD(mixInfo,
  (int, MIX_CODE),
  (int, COST),
  (int, CREATE_TIME),
  (List<API_mix_getList::materialInfo>, MATERIAL_INFO),
  (bool, IS_MIX),
  (List<API_mix_getList::resultInfo>, RESULT_INFO)) }
namespace API_mix_getList { RECORD(result,
  (List<API_mix_getList::mixInfo>, mix_list)) }
namespace API_mix_execute { RECORD(result,
  (int, itemCode),
  (int, successFlg),
  (int, errorCode)) }
