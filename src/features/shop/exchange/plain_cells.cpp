#include "features/shop/exchange/plain_cells.hpp"
#include "engine/ui/label.hpp"

COMPONENT(UIObjectShop_ShopCell)
COMPONENT(UIObjectGem_PremiumCell)

void UIObjectShop_ShopCell::describe(Describe<UIObjectShop_ShopCell> d) {
    d.field("_labelJem", &UIObjectShop_ShopCell::_labelJem).field("_labelPrice", &UIObjectShop_ShopCell::_labelPrice);
}

void UIObjectShop_ShopCell::Show(API_shop_getList::shopItemInfo& ware) {
    _labelJem->setText(ware.ITEM_NAME);
    _labelPrice->setText(std::to_string(ware.PRICE));
}

void UIObjectGem_PremiumCell::describe(Describe<UIObjectGem_PremiumCell> d) {
    d.field("_labelItemBefore", &UIObjectGem_PremiumCell::_labelItemBefore)
        .field("_labelItemAfter", &UIObjectGem_PremiumCell::_labelItemAfter);
}

void UIObjectGem_PremiumCell::Show(PremiumCellInfo& info) {
    _labelItemBefore->setText(info.BeforeItemText);
    _labelItemAfter->setText(info.AfterItemText);
}
