/*
 * Fills one row of the sale list: the servant's icon on one side, and on the other a single label
 * with the number of sales left and the closing date. Whether the player owns the servant decides
 * if the icon can be pressed or carries a "not obtained" text instead.
 */
#include "features/shop/sale/ui_object_shop_sale_cell.hpp"
#include "core/util/sent_date.hpp"
#include "core/word_list.hpp"
#include "engine/ui/label.hpp"
#include "views/units/ui_object_common_servant_icon.hpp"
#include <algorithm>
#include <fmt/format.h>

COMPONENT(UIObjectShop_SaleCell)

void UIObjectShop_SaleCell::describe(Describe<UIObjectShop_SaleCell> d) {
    d.field("_icon", &UIObjectShop_SaleCell::_icon).field("_limitLabel", &UIObjectShop_SaleCell::_limitLabel);
}

std::string UIObjectShop_SaleCell::getLimitDateTExt(const std::string& endDate) {
    const auto date = sentDate(endDate);
    return date ? date->text("yyyy年M月d日 HH:mmまで") : "";
}

void UIObjectShop_SaleCell::Show(API_chara_getSaleList::SaleCharaInfo& sale) {
    // A missing record and one with a `CHARA_ID` of 0 both count as not owned.
    const bool isOwned = sale.charaInfo && sale.charaInfo->CHARA_ID;
    _icon->SetUpServant(sale.charaInfo ? std::make_shared<ParsedData_ServantUniq>(sale.charaInfo) : nullptr);
    _icon->SetOtherLabelText(WORD_LIST::CREATURE_NOT_GET);
    _icon->ShowOtherLabel(!isOwned);
    _icon->setButtonActive(isOwned);

    std::string count, date = getLimitDateTExt(sale.endDate);
    // A limit of 0 leaves the count out, so the label holds just the date. With a limit of 5, 2
    // remaining gives "2 / 5" in white and 0 remaining gives "0 / 5" in red.
    if (sale.saleLimitCount > 0)
        count = fmt::format("[{}]{}{} / {}[-]\n", sale.remainSaleCount > 0 ? "FFFFFF" : "FF0000",
                            WORD_LIST::SHOP_UI_REMAINING_COUNT, sale.remainSaleCount, sale.saleLimitCount);
    // The date text has one space, before the time, so "23:59まで" moves to a line of its own.
    std::ranges::replace(date, ' ', '\n');
    _limitLabel->setText(fmt::format("{}[EEA902FF]{}[-]", count, date));
}
