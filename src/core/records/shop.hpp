#pragma once
#include "core/records/record.hpp"
#include "core/records/common.hpp"

namespace API_shop_getList {
/// A ware's `SHOP_DIV_CODE`: what it costs, and so which tab has it. No tab has `BY_VM`: what costs stars is an
/// `OTHER_ITEM`, as what costs medals.
enum SHOP_DIV : int { BY_CACHE = 1, BY_VM, BY_GEM, OTHER_ITEM };
}
namespace API_shop_getList { RECORD(setItemInfo,
  (int, ITEM_CODE), // nothing reads it
  (Text, ITEM_NAME),
  (Text, FILE_PATH),
  (int, AMOUNT),
  (Text, UNIT_NAME)) } // its counting word: 個, 枚
// Without ITEM_NAME, FILE_PATH or END_DATE, or with a number below 0 (but for REMAIN_SECOND), nobody can buy it.
namespace API_shop_getList { RECORD(shopItemInfo,
  (int, SHOP_ITEM_CODE), // the ware's own: a purchase sends it as `shop_item_id`
  (int, SHOP_DIV_CODE), // SHOP_DIV
  (Text, PLATFORM_ITEM_CODE), // nothing reads it
  (int, ITEM_CODE), // of the good that it gives
  (int, ITEM_DIV_CODE), // API_common::ITEM_DIV_CODE: it chooses the frame of its picture
  (Text, ITEM_NAME),
  (Text, FILE_PATH),
  (Text, ITEM_DETAIL), // nothing reads it
  (int, RARE_RANK), // of a unit, in tens: 30 is ★3
  (int, AMOUNT), // the question before a purchase always shows it
  (Text, UNIT_NAME), // its counting word: 個, 枚
  (int, BONUS_AMOUNT), // nothing reads it
  (Text, CATCH_COPY), // a package's dialog shows it
  (int, PRICE), // in money, for which nobody can buy it yet; 0: the fields TICKET_… have the price
  (Text, PRICE_UNIT_NAME), // 円
  (int, TICKET_ITEM_CODE), // nothing reads it
  (Text, TICKET_ITEM_NAME), // the good that pays for it, gems too
  (int, TICKET_AMOUNT), // how many of them it costs
  (int, OWNER_TICKET_AMOUNT), // how many he has
  (Text, TICKET_UNIT_NAME),
  (Text, TICKET_FILE_PATH),
  (Text, START_DATE), // nothing reads it
  (Text, END_DATE),
  (int, LIMIT_SALE_DIV), // nothing reads these, down to RECOMMEND_FLG
  (int, LIMIT_SALE_COUNT),
  (int, LIMIT_SALE_PRICE),
  (int, RECOMMEND_FLG),
  (int, MAX_TOTAL_BUY_COUNT), // how often he may buy it; 0: without a limit
  (int, TOTAL_BUY_COUNT), // how often he has
  (int, HAS_AMOUNT), // nothing reads it
  (int, IS_ENABLE), // he can buy it now
  (Text, PREMIUM_ADD_ENABLE_DATE), // nothing reads it
  (int, IS_PREMIUM_CONTRACT), // it is the premium pass, which has a page of its own
  (List<API_shop_getList::setItemInfo>, SET_ITEM_LIST), // what is in a package; empty: it is a single good
  (int, REMAIN_SECOND), // until its sale ends; -1: never
  (int, DISPLAY_UNIT_NAME_FLG)) } // its name is followed by AMOUNT and UNIT_NAME
namespace API_shop_getList { RECORD(AgeInfo,
  (int, AGE_DIV), // 1, 2 and 3, in the order of the list; `age_div` of API_shop_setAge
  (Text, LimitText), // ひと月に 5,000円まで
  (Text, ButtonTitle), // 15歳以下
  (int, PurchaseMaxAmount)) } // money for a month, -1 without a limit; nothing holds him to it
namespace API_shop_getList { RECORD(result,
  (List<API_shop_getList::shopItemInfo>, shopItem),
  (Text, PREMIUM_DATE), // the end of his premium pass, shown as it is; "": he has none
  (Text, PREMIUM_CATCH_COPY), // a notice above the wares
  (int, CheckAgeFlg), // he has told his age; else he is asked, if `baseParam` has EnablePurchaseFlg
  (List<API_shop_getList::AgeInfo>, CheckAgeList), // always three
  (int, GEM), // all his gems
  (int, VM), // his stars
  (int, CompensationGem), // the paid ones among GEM
  (int, PurchaseLimit), // what is left of it this month, -1 without a limit; nothing holds him to it
  (int, PurchaseMaxAmount)) } // nothing reads it
// Shown by UIPageGem_Result, which nothing opens.
namespace API_shop_execute { RECORD(buyItemInfo,
  (int, SHOP_ITEM_CODE),
  (int, ITEM_CODE),
  (Text, ITEM_NAME),
  (Text, FILE_PATH),
  (int, AMOUNT), // how many he has now
  (int, BEFORE_AMOUNT), // how many he had
  (int, BUY_PRICE)) }
// The balances are shown after a refusal too, so they must always be there. What he bought is his from now on; a unit
// waits for him at home, in tmpStockCharaList of user/mainPage.
namespace API_shop_execute { RECORD(result,
  (int, resultCode), // 0: it is bought
  (Text, resultMessage), // shown in either case
  (Ref<API_shop_execute::buyItemInfo>, buyItemInfo),
  (int, paymentId), // nothing reads it
  (int, CurrentVm), // his stars
  (int, CurrentGem), // all his gems
  (int, CompensationGem), // the paid ones among them
  (Text, premiumDate), // when his premium pass ends now; "" for other wares
  (Ref<API_common::deliveryInfo>, deliveryInfo), // none: home keeps what it has
  (Ref<API_common::errorInfo>, ErrorInfo)) } // nothing reads it
namespace API_shop_getPremiumInfo { RECORD(result,
  (Text, CatchCopy),
  (Text, BannerFilePath), // Pass_Poster for the picture RES_ID_Pass_Poster
  (Text, premiumPeriod), // 30日間
  (int, requireGemCount), // its price in paid gems
  (Text, itemName),
  (int, shopItemCode), // SHOP_ITEM_CODE of that pass
  (int, isEnable)) } // also for who lacks the gems: the button then leads to the exchange
namespace API_shop_setAge { RECORD(result,
  (int, successFlg), // nothing reads it
  (int, errorCd)) }
