#include "features/shop/exchange/purchase.hpp"
#include "core/word_list.hpp"
#include "features/shop/balances.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "services/adjust.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"

Task<Ref<API_shop_execute::result>> purchase(Handle<TQUIContentBase> page, int shopItemCode, int itemCode) {
    co_await whenFree(page);
    const auto result =
        co_await loadResult<API_shop_execute::result>({{"shop_item_id", shopItemCode}, {"shop_item_buy_count", 1}});
    if (!result) co_return nullptr;
    takeBalances(*result);
    if (result->resultCode) {
        co_await notice(page, WORD_LIST::SHOP_UI_PURCHASE_FAILURE_ERROR_TITLE, result->resultMessage);
        co_return nullptr;
    }
    Adjust::tqTrackEventWithItemCode(itemCode);
    page->ContentRoot->Stack().set(GoodsChanged{});
    co_return result;
}
