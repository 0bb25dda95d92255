#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

// One way to draw from a box.
namespace API_gacha_getList { RECORD(gachaInfo,
  (int, GACHA_CODE), // sent back to draw
  (int, GACHA_DIV), // nothing reads these, down to MANNEQUIN_TEXT
  (int, DISP_ORDER),
  (Text, PICKUP_TITLE),
  (Text, PICKUP_CONTENTS),
  (Text, ATTENTION),
  (Text, MANNEQUIN_TEXT),
  (Text, START_DATE), // of the first way: when the box is there. Without both dates it always is
  (Text, END_DATE),
  (int, TICKET_ITEM_CODE), // what it costs: a good of ticketItemList
  (int, TICKET_NUM), // how many of them
  (int, CONTINUE_COUNT), // nothing reads these, down to CURRENT_GACHA_EXE_DATE
  (int, BONUS_ITEM_CODE),
  (int, FIRST_DISCOUNT_RATE),
  (int, LIMIT_SALE_CNT),
  (int, REMAINING_DAYS),
  (int, LIMIT_CONTINUE_COUNT_PER_DAY),
  (int, LIMIT_TOTAL_SALE_CNT),
  (int, ENABLE_GACHA_CNT),
  (int, CURRENT_BUY_CNT),
  (int, CURRENT_COUNT_PER_DAY),
  (Text, CURRENT_GACHA_EXE_DATE),
  (Text, GACHA_HASH), // sent back to draw: it tells which offer he has before him
  (Text, BUTTON_TITLE), // 6回あける
  (int, TAB_DIV), // nothing reads it
  (List<API_common::charaInfo>, pickupList)) } // of the first way: the units that hang beside the box
namespace API_gacha_getList { RECORD(gachaPage,
  (List<API_gacha_getList::gachaInfo>, gachaList), // one or two ways; the second is for six units
  (Text, GACHA_NAME),
  (int, PAGE_DIV), // the box's own number; `pdiv` of the web page with its chances
  (Text, CATCH_COPY), // nothing reads it
  (Text, DETAIL),
  (Text, FILE_PATH), // nothing reads it
  (Text, OBJECT_FILE_PATH)) } // X for the box's pictures IX_BOX, IX_CLOSE, IX_OPEN and IX_BLUR
// What pays for draws. The gem is AppDefine::FREE_GEM, and has that number as its FILE_PATH too.
namespace API_gacha_getList { RECORD(ticketInfo,
  (int, ITEM_CODE),
  (Text, ITEM_NAME),
  (Text, FILE_PATH),
  (int, AMOUNT), // how many he has
  (Text, UNIT_NAME)) } // its counting word: 個, 枚
namespace API_gacha_getList { RECORD(result,
  (List<API_gacha_getList::gachaPage>, gachaPageList),
  (List<API_gacha_getList::ticketInfo>, ticketItemList)) } // all that a box takes, also what he has none of
namespace API_gacha_execute { RECORD(result,
  (List<API_common::getUnitResult>, gachaResult), // in the order drawn
  (int, totalCount), // how many they are
  (int, errorCode), // API_ERROR_CODE: A_OUT_OF_PERIOD, the box has gone; R_BAD_STATUS, he can't pay
  (int, CurrentVm), // his stars
  (int, CurrentGem)) } // all his gems
