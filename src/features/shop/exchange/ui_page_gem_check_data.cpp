#include "features/shop/exchange/ui_page_gem_check_data.hpp"
#include "core/tq_debug.hpp"
#include <fmt/format.h>

// A text that wasn't sent reads as empty, as do those that a sound ware leaves so. Only the ones that every ware must
// have are asked for.
bool UIPageGem_CheckData::CheckShopItem(const API_shop_getList::shopItemInfo& ware) {
    const std::pair<const char*, bool> faults[] = {
        {"SHOP_ITEM_CODE", ware.SHOP_ITEM_CODE < 0},
        {"SHOP_DIV_CODE", ware.SHOP_DIV_CODE < 0},
        {"ITEM_CODE", ware.ITEM_CODE < 0},
        {"ITEM_NAME", ware.ITEM_NAME.empty()},
        {"FILE_PATH", ware.FILE_PATH.empty()},
        {"AMOUNT", ware.AMOUNT < 0},
        {"BONUS_AMOUNT", ware.BONUS_AMOUNT < 0},
        {"PRICE", ware.PRICE < 0},
        {"TICKET_AMOUNT", ware.TICKET_AMOUNT < 0},
        {"END_DATE", ware.END_DATE.empty()},
        {"LIMIT_SALE_COUNT", ware.LIMIT_SALE_COUNT < 0},
        {"LIMIT_SALE_PRICE", ware.LIMIT_SALE_PRICE < 0},
        {"RECOMMEND_FLG", ware.RECOMMEND_FLG < 0},
        {"MAX_TOTAL_BUY_COUNT", ware.MAX_TOTAL_BUY_COUNT < 0},
        {"TOTAL_BUY_COUNT", ware.TOTAL_BUY_COUNT < 0},
        {"HAS_AMOUNT", ware.HAS_AMOUNT < 0},
    };
    std::string names;
    for (auto [name, isWrong] : faults)
        if (isWrong) names += fmt::format("{}\n", name);
    if (names.empty()) return false;
    TQDebug::LogError(fmt::format("パラメータがありません\nAPI_shop_getList.shopItemInfo : SHOP_ITEM_CODE={}\n{}",
                                  ware.SHOP_ITEM_CODE, names));
    return true;
}
