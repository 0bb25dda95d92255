#pragma once
#include "core/records/record.hpp"

namespace API_emblem_getEmblem { RECORD(colorInfo,
  (int, ITEM_CODE), // of the part in this colour: an emblem stores it
  (int, COLOR), // 1 gold, 2 white, 3 teal, 4 red; 0 for a part that has one look
  (Text, FILE_PATH), // X for the picture IX
  (int, OWNER_FLG)) } // 0: he may try it on, but not keep it
// The thousand of its ITEM_CODE says in which of the editor's tabs it is: EmblemParts::PARTS_TYPE.
namespace API_emblem_getEmblem { RECORD(partsInfo,
  (int, ITEM_CODE),
  (int, PARTS_DIV), // the first three digits of ITEM_CODE: 602 a decal, 603 a background
  (Text, FILE_PATH), // X for the picture IX
  (Text, ITEM_NAME),
  (List<API_emblem_getEmblem::colorInfo>, COLOR_LIST)) } // at least one; a pick begins in the first
namespace API_emblem_getEmblem { RECORD(result,
  (Text, emblemData), // "e", and of each layer's ITEM_CODE the last six digits, the top one first
  (List<API_emblem_getEmblem::partsInfo>, partsList)) } // those that he has in some colour
namespace API_emblem_setEmblem { RECORD(result,
  (int, successFlg), // nothing reads it
  (int, errorCode)) }
// Nothing calls this.
namespace API_emblem_getEmblemParts { RECORD(partsInfo,
  (int, PARTS_DIV),
  (Text, FILE_PATH)) }
namespace API_emblem_getEmblemParts { RECORD(result,
  (List<API_emblem_getEmblemParts::partsInfo>, partsList)) }
