#include "features/shop/exchange/ui_object_gem_cell.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "ui/picture.hpp"
#include "views/goods/sale_end.hpp"
#include "views/goods/unit_frame.hpp"
#include <fmt/format.h>

COMPONENT(UIObjectGemCell)

using Ware = API_shop_getList::shopItemInfo;

void UIObjectGemCell::describe(Describe<UIObjectGemCell> d) {
    using C = UIObjectGemCell;
    d.field("_labelLimit", &C::_labelLimit)
        .field("_salesPeriodLabel", &C::_salesPeriodLabel)
        .field("_labelItem", &C::_labelItem)
        .field("_labelPrice", &C::_labelPrice)
        .field("_thumbnail", &C::_thumbnail)
        .field("_spriteFrame", &C::_spriteFrame)
        .field("_sprBG", &C::_sprBG)
        .field("_pricePlate", &C::_pricePlate)
        .field("_soldOutMark", &C::_soldOutMark)
        .field("_notEnoughMark", &C::_notEnoughMark)
        .field("_offColor", &C::_offColor)
        .field("_plateColor", &C::_plateColor)
        .field("_plateOffColor", &C::_plateOffColor);
}

static std::string priceText(const Ware& ware) {
    if (ware.PRICE > 0) return fmt::format("{}{}", ware.PRICE, ware.PRICE_UNIT_NAME);
    if (ware.TICKET_AMOUNT > 0)
        return fmt::format("{}{}{}", ware.TICKET_ITEM_NAME, ware.TICKET_AMOUNT, ware.TICKET_UNIT_NAME);
    return "-";
}

static std::string periodText(const Ware& ware) {
    const auto end = saleEnd(ware.END_DATE);
    return end ? end->text("yyyy/MM/dd HH:mmまで") : "-";
}

std::string UIObjectGemCell::timesLeft(const Ware& ware) {
    return fmt::format("{}/{}", ware.MAX_TOTAL_BUY_COUNT - ware.TOTAL_BUY_COUNT, ware.MAX_TOTAL_BUY_COUNT);
}

void UIObjectGemCell::Show(Ware& ware) {
    _labelItem->setText(ware.DISPLAY_UNIT_NAME_FLG == 1
                            ? fmt::format("{} {}{}", ware.ITEM_NAME, ware.AMOUNT, ware.UNIT_NAME)
                            : ware.ITEM_NAME);
    _labelPrice->setText(priceText(ware));
    _salesPeriodLabel->setText(periodText(ware));
    _labelLimit->object()->setActive(ware.MAX_TOTAL_BUY_COUNT != 0);
    _labelLimit->setText(WORD_LIST::SHOP_UI_PURCHASE_COUNT + timesLeft(ware));
    _soldOutMark->setActive(isSoldOut(ware));
    _notEnoughMark->setActive(!isSoldOut(ware) && ware.OWNER_TICKET_AMOUNT < ware.TICKET_AMOUNT);
    showPicture(*_thumbnail, itemIconResID(ware.FILE_PATH));
    showUnitFrame(*_spriteFrame, ware.ITEM_DIV_CODE, ware.RARE_RANK);
    CheckEnable(ware.IS_ENABLE == 1);
}

void UIObjectGemCell::CheckEnable(bool enabled) {
    _sprBG->setColor(enabled ? engine::Color{1, 1, 1, 1} : _offColor);
    _pricePlate->setColor(enabled ? _plateColor : _plateOffColor);
}
