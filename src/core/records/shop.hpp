#pragma once
#include "core/records/common.hpp"
#include "core/records/record.hpp"

namespace API_shop_getList {
RECORD(setItemInfo, (int, ITEM_CODE), (Text, ITEM_NAME), (Text, FILE_PATH), (int, AMOUNT), (Text, UNIT_NAME))
}
namespace API_shop_getList {
RECORD(shopItemInfo, (int, SHOP_ITEM_CODE), (int, SHOP_DIV_CODE), (Text, PLATFORM_ITEM_CODE), (int, ITEM_CODE),
       (int, ITEM_DIV_CODE), (Text, ITEM_NAME), (Text, FILE_PATH), (Text, ITEM_DETAIL), (int, RARE_RANK), (int, AMOUNT),
       (Text, UNIT_NAME), (int, BONUS_AMOUNT), (Text, CATCH_COPY), (int, PRICE), (Text, PRICE_UNIT_NAME),
       (int, TICKET_ITEM_CODE), (Text, TICKET_ITEM_NAME), (int, TICKET_AMOUNT), (int, OWNER_TICKET_AMOUNT),
       (Text, TICKET_UNIT_NAME), (Text, TICKET_FILE_PATH), (Text, START_DATE), (Text, END_DATE), (int, LIMIT_SALE_DIV),
       (int, LIMIT_SALE_COUNT), (int, LIMIT_SALE_PRICE), (int, RECOMMEND_FLG), (int, MAX_TOTAL_BUY_COUNT),
       (int, TOTAL_BUY_COUNT), (int, HAS_AMOUNT), (int, IS_ENABLE), (Text, PREMIUM_ADD_ENABLE_DATE),
       (int, IS_PREMIUM_CONTRACT), (List<API_shop_getList::setItemInfo>, SET_ITEM_LIST), (int, REMAIN_SECOND),
       (int, DISPLAY_UNIT_NAME_FLG))
}
namespace API_shop_getList {
RECORD(AgeInfo, (int, AGE_DIV), (Text, LimitText), (Text, ButtonTitle), (int, PurchaseMaxAmount))
}
namespace API_shop_getList {
RECORD(result, (List<API_shop_getList::shopItemInfo>, shopItem), (Text, PREMIUM_DATE), (Text, PREMIUM_CATCH_COPY),
       (int, CheckAgeFlg), (List<API_shop_getList::AgeInfo>, CheckAgeList), (int, GEM), (int, VM),
       (int, CompensationGem), (int, PurchaseLimit), (int, PurchaseMaxAmount))
}
namespace API_shop_execute {
RECORD(buyItemInfo, (int, SHOP_ITEM_CODE), (int, ITEM_CODE), (Text, ITEM_NAME), (Text, FILE_PATH), (int, AMOUNT),
       (int, BEFORE_AMOUNT), (int, BUY_PRICE))
}
namespace API_shop_execute {
RECORD(result, (int, resultCode), (Text, resultMessage), (Ref<API_shop_execute::buyItemInfo>, buyItemInfo),
       (int, paymentId), (int, CurrentVm), (int, CurrentGem), (int, CompensationGem), (Text, premiumDate),
       (Ref<API_common::deliveryInfo>, deliveryInfo), (Ref<API_common::errorInfo>, ErrorInfo))
}
namespace API_shop_getPremiumInfo {
RECORD(result, (Text, CatchCopy), (Text, BannerFilePath), (Text, premiumPeriod), (int, requireGemCount),
       (Text, itemName), (int, shopItemCode), (int, isEnable))
}
namespace API_shop_setAge {
RECORD(result, (int, successFlg), (int, errorCd))
}
