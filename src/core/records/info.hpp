#pragma once
#include "core/records/record.hpp"

// Nothing calls what is in this file: the news is a page of text.
namespace API_info_getInfo { RECORD(messageInfo,
  (int, REG_ID),
  (Text, DISP_DATE),
  (Text, TITLE),
  (Text, DETAIL),
  (Text, UPPER_IMAGE_URL),
  (Text, LOWER_IMAGE_URL),
  (int, HAS_PRESENT),
  (int, PRESENT_ITEM_CODE),
  (Text, PRESENT_ITEM_NAME),
  (Text, PRESENT_FILE_PATH),
  (int, PRESENT_AMOUNT),
  (Text, PRESENT_UNIT_NAME),
  (int, INFORMATION_DIV),
  (int, IS_READ),
  (Text, TRANSITION_URL),
  (int, LINK_DIV),
  (int, LINK_DETAIL)) }
namespace API_info_getInfo { RECORD(result,
  (int, totalPresentCount),
  (int, offset),
  (int, limit),
  (List<API_info_getInfo::messageInfo>, messageInfoList)) }
namespace API_info_setInfo { RECORD(result,
  (int, totalCount)) }
