/*
 * Holds the two pages around an exchange. The first shows the ware from its sender and, if it is
 * paid for in goods, the price and how much of it the player owns; the answer goes into the
 * sender's `IsYes` before the page closes. The second reads the result of the exchange from the
 * gem page's sender and shows the amount before and after.
 */
#include "features/shop/exchange/ui_page_gem_purchase_yes_no_dialog.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "features/shop/exchange/ui_object_gem_cell.hpp"
#include "ui/picture.hpp"
#include "views/goods/unit_frame.hpp"
#include <fmt/format.h>

COMPONENT(UIPageGem_PurchaseYesNoDialog)
COMPONENT(UIPageGem_Result)

void UIPageGem_PurchaseYesNoDialog::describe(Describe<UIPageGem_PurchaseYesNoDialog> d) {
    using D = UIPageGem_PurchaseYesNoDialog;
    d.field("_messageLabel", &D::_messageLabel)
        .field("_productLabel", &D::_productLabel)
        .field("_ticketLabel", &D::_ticketLabel)
        .field("_ownerTicketLabel", &D::_ownerTicketLabel)
        .field("_productSprite", &D::_productSprite)
        .field("_ticketSprite", &D::_ticketSprite)
        .field("_spriteFrame", &D::_spriteFrame)
        .field("_btOK", &D::_btOK)
        .field("_price", &D::_price)
        .field("_product", &D::_product);
}

Routine UIPageGem_PurchaseYesNoDialog::UIInit() {
    const auto sender = NeedSenderObject<Sender>();
    const auto& ware = *sender->ItemInfo;
    // Whoever opens the dialog decides whether OK can be pressed. The amount owned is only
    // displayed here, not compared with the price.
    _btOK->setEnabled(sender->IsButtonEnabled);
    _messageLabel->setText(formatText(WORD_LIST::SHOP_UI_PURCHASE_CONFIRMATION, ware.ITEM_NAME));
    _productLabel->setText(fmt::format("{} {}{}", ware.ITEM_NAME, ware.AMOUNT, ware.UNIT_NAME));
    showPicture(*_productSprite, itemIconResID(ware.FILE_PATH));
    showUnitFrame(*_spriteFrame, ware.ITEM_DIV_CODE, ware.RARE_RANK);

    if (UIObjectGemCell::isForMoney(ware)) { // no goods stand against it
        _price->setActive(false);
        // With the price hidden, the product moves to x 0 and keeps its height.
        _product->setPosition({0, _product->position().y, 0});
        co_return;
    }
    showPicture(*_ticketSprite, itemIconResID(ware.TICKET_FILE_PATH));
    _ticketLabel->setText(fmt::format("{} {}{}", ware.TICKET_ITEM_NAME, ware.TICKET_AMOUNT, ware.TICKET_UNIT_NAME));
    // This is the player's stock of the ticket, while the label above shows what the exchange
    // takes from it. Both use the same unit name.
    _ownerTicketLabel->setText(
        fmt::format("{}{}{}", WORD_LIST::SHOP_UI_POSSESSION_COUNT, ware.OWNER_TICKET_AMOUNT, ware.TICKET_UNIT_NAME));
}

void UIPageGem_PurchaseYesNoDialog::UIButtonClicked(UIButton& button) {
    // Only the button named "btOk" means yes; a press on another one leaves a no.
    GetSenderObject<Sender>()->IsYes = button.name() == "btOk";
    Close();
}

void UIPageGem_Result::describe(Describe<UIPageGem_Result> d) {
    d.field("_itemTex", &UIPageGem_Result::_itemTex).field("_label", &UIPageGem_Result::_label);
}

Routine UIPageGem_Result::UIInit() {
    const auto sender = GetSenderObject<UIPageGem_Sender>();
    const auto bought = sender ? sender->executeResult.buyItemInfo : nullptr;
    // Without a sender, or when the exchange brought no item record, the page opens with its
    // picture and label untouched.
    if (!bought) co_return;
    showPicture(*_itemTex, itemIconResID(bought->FILE_PATH));
    // With 3 before and 5 now, the label ends in "3 ▶ 5".
    _label->setText(WORD_LIST::SHOP_UI_POSSESSION_COUNT +
                    formatText("{0} ▶ {1}", bought->BEFORE_AMOUNT, bought->AMOUNT));
}
