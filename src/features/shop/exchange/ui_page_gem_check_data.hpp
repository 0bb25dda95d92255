#pragma once
#include "core/records/shop.hpp"

struct UIPageGem_CheckData {
    /// True when the record is unusable; the log then names its fields that are.
    static bool CheckShopItem(const API_shop_getList::shopItemInfo&);
};
