#pragma once
#include "pages/tq_ui_content_base.hpp"
#include "ui/dialogs/ui_page_common_item_list.hpp"

/// The gem shop. So far: what it is opened with.
struct UIPageGem {
    static constexpr const char* RES_ID_DIALOG = "RES_ID_UIPAGEGEM";
    enum class TAB_LIST { CASH_ITEM, GOLD, OTHER_ITEM };

    struct Sender : TQUIContentBase::SenderBase {
        explicit Sender(TAB_LIST tab = TAB_LIST::CASH_ITEM) : CurrentTabDiv(tab) {}
        TAB_LIST CurrentTabDiv;
        /// For the list of his own items that the player can open there.
        UIPageCommon_ItemList::FilterDiv LinkFilterDiv = UIPageCommon_ItemList::FilterDiv::All;
    };
};
