#pragma once
#include "core/records/common.hpp"
#include "core/records/record.hpp"

namespace API_gacha_getList {
RECORD(gachaInfo, (int, GACHA_CODE), (int, GACHA_DIV), (int, DISP_ORDER), (Text, PICKUP_TITLE), (Text, PICKUP_CONTENTS),
       (Text, ATTENTION), (Text, MANNEQUIN_TEXT), (Text, START_DATE), (Text, END_DATE), (int, TICKET_ITEM_CODE),
       (int, TICKET_NUM), (int, CONTINUE_COUNT), (int, BONUS_ITEM_CODE), (int, FIRST_DISCOUNT_RATE),
       (int, LIMIT_SALE_CNT), (int, REMAINING_DAYS), (int, LIMIT_CONTINUE_COUNT_PER_DAY), (int, LIMIT_TOTAL_SALE_CNT),
       (int, ENABLE_GACHA_CNT), (int, CURRENT_BUY_CNT), (int, CURRENT_COUNT_PER_DAY), (Text, CURRENT_GACHA_EXE_DATE),
       (Text, GACHA_HASH), (Text, BUTTON_TITLE), (int, TAB_DIV), (List<API_common::charaInfo>, pickupList))
}
namespace API_gacha_getList {
RECORD(gachaPage, (List<API_gacha_getList::gachaInfo>, gachaList), (Text, GACHA_NAME), (int, PAGE_DIV),
       (Text, CATCH_COPY), (Text, DETAIL), (Text, FILE_PATH), (Text, OBJECT_FILE_PATH))
}
namespace API_gacha_getList {
RECORD(ticketInfo, (int, ITEM_CODE), (Text, ITEM_NAME), (Text, FILE_PATH), (int, AMOUNT), (Text, UNIT_NAME))
}
namespace API_gacha_getList {
RECORD(result, (List<API_gacha_getList::gachaPage>, gachaPageList),
       (List<API_gacha_getList::ticketInfo>, ticketItemList))
}
namespace API_gacha_execute {
RECORD(result, (List<API_common::getUnitResult>, gachaResult), (int, totalCount), (int, errorCode), (int, CurrentVm),
       (int, CurrentGem))
}
