#pragma once
#include "core/records/record.hpp"

namespace API_emblem_getEmblem { RECORD(colorInfo,
  (int, ITEM_CODE),
  (int, COLOR),
  (Text, FILE_PATH),
  (int, OWNER_FLG)) }
namespace API_emblem_getEmblem { RECORD(partsInfo,
  (int, ITEM_CODE),
  (int, PARTS_DIV),
  (Text, FILE_PATH),
  (Text, ITEM_NAME),
  (List<API_emblem_getEmblem::colorInfo>, COLOR_LIST)) }
namespace API_emblem_getEmblem { RECORD(result,
  (Text, emblemData),
  (List<API_emblem_getEmblem::partsInfo>, partsList)) }
namespace API_emblem_setEmblem { RECORD(result,
  (int, successFlg),
  (int, errorCode)) }
namespace API_emblem_getEmblemParts { RECORD(partsInfo,
  (int, PARTS_DIV),
  (Text, FILE_PATH)) }
namespace API_emblem_getEmblemParts { RECORD(result,
  (List<API_emblem_getEmblemParts::partsInfo>, partsList)) }
