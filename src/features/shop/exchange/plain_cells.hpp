// Nothing uses it yet.
#pragma once
#include "core/records/shop.hpp"
#include "core/widgets.hpp"
#include "ui/lists/list_cell.hpp"

/// A ware's name and price, and no more.
class UIObjectShop_ShopCell : public ListCell<API_shop_getList::shopItemInfo> {
public:
    static void describe(Describe<UIObjectShop_ShopCell>);

private:
    void Show(API_shop_getList::shopItemInfo&) override;
    Handle<UILabel> _labelJem, _labelPrice;
};

struct PremiumCellInfo {
    std::string BeforeItemText, AfterItemText;
};

/// Something as it is without the pass, and with it.
class UIObjectGem_PremiumCell : public ListCell<PremiumCellInfo> {
public:
    static void describe(Describe<UIObjectGem_PremiumCell>);

private:
    void Show(PremiumCellInfo&) override;
    Handle<UILabel> _labelItemBefore, _labelItemAfter;
};
