#pragma once
#include "core/records/shop.hpp"
#include "pages/tq_ui_content_base.hpp"

/// Buys one of a ware as soon as the page is free, and hands the header the new balances. A refusal is told to the
/// player, and gives none. `itemCode` is what the attribution service hears of.
Task<Ref<API_shop_execute::result>> purchase(Handle<TQUIContentBase> page, int shopItemCode, int itemCode);
