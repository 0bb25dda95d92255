#pragma once
#include "core/records/shop.hpp"
#include "core/widgets.hpp"
#include "engine/draw/color.hpp"
#include "ui/lists/list_cell.hpp"

/// A ware of the exchange. All of it is the button "btnPurchase", also when it can't be had.
class UIObjectGemCell : public ListCell<API_shop_getList::shopItemInfo> {
public:
    static void describe(Describe<UIObjectGemCell>);

    /// Of the division whose wares cost money, and not goods.
    static bool isForMoney(const API_shop_getList::shopItemInfo& ware) {
        return ware.SHOP_DIV_CODE == API_shop_getList::BY_CACHE;
    }
    static bool isSoldOut(const API_shop_getList::shopItemInfo& ware) {
        return ware.MAX_TOTAL_BUY_COUNT && ware.TOTAL_BUY_COUNT >= ware.MAX_TOTAL_BUY_COUNT;
    }
    /// "2/3": how often it can still be bought.
    static std::string timesLeft(const API_shop_getList::shopItemInfo&);

protected:
    void Show(API_shop_getList::shopItemInfo&) override;

private:
    void CheckEnable(bool enabled);

    Handle<UILabel> _labelLimit, _salesPeriodLabel, _labelItem, _labelPrice;
    Handle<UISprite> _thumbnail, _spriteFrame, _sprBG, _pricePlate;
    Handle<Object> _soldOutMark, _notEnoughMark;
    engine::Color _offColor, _plateColor, _plateOffColor;
};
