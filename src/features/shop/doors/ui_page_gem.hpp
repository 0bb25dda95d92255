#pragma once
#include "core/records/shop.hpp"
#include "pages/tq_ui_content_base.hpp"
#include "ui/dialogs/ui_page_common_item_list.hpp"

/// The exchange, where gems, stars and medals buy goods. It opens over the frame.
struct UIPageGem_Sender : TQUIContentBase::SenderBase {
    static constexpr const char* RES_ID = "RES_ID_UIPAGEGEM";
    enum class TAB_LIST { CASH_ITEM, GOLD, OTHER_ITEM };

    explicit UIPageGem_Sender(TAB_LIST tab = TAB_LIST::CASH_ITEM) : CurrentTabDiv(tab) {}

    TAB_LIST CurrentTabDiv;
    /// For the list of his own items that the player can open there.
    UIPageCommon_ItemList::FilterDiv LinkFilterDiv = UIPageCommon_ItemList::FilterDiv::All;

    // What the exchange hands on to its dialogs.
    List<API_shop_getList::shopItemInfo> ShopItemInfo;
    API_shop_execute::result executeResult;
    List<API_shop_getList::AgeInfo> AgeInfoList;
};
