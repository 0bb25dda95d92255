/*
 * Fills the dialog for one package from the ware in its sender: name, stock, price in tickets and
 * the list of goods it holds. While the page is open, a countdown runs beside it, rewrites the
 * sales period and switches the purchase button off when the time is up. Nothing is bought here. A
 * click only leaves the answer in the sender's `IsPurchase` and closes the page, so whoever opened
 * it has to read the sender afterwards.
 */
#include "features/shop/exchange/ui_page_gem_package_dialog.hpp"
#include "core/word_list.hpp"
#include "engine/io/clock.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/sprite.hpp"
#include "features/shop/exchange/ui_object_gem_cell.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/picture.hpp"
#include <fmt/format.h>

/// One of a package's goods.
class UIObject_ProductInfoCell : public ListCell<API_shop_getList::setItemInfo> {
public:
    static void describe(Describe<UIObject_ProductInfoCell> d) {
        d.field("_itemSprite", &UIObject_ProductInfoCell::_itemSprite)
            .field("_itemLabel", &UIObject_ProductInfoCell::_itemLabel);
    }

private:
    void Show(API_shop_getList::setItemInfo& good) override {
        _itemLabel->setText(fmt::format("{} {}{}", good.ITEM_NAME, good.AMOUNT, good.UNIT_NAME));
        showPicture(*_itemSprite, itemIconResID(good.FILE_PATH));
    }

    Handle<UISprite> _itemSprite;
    Handle<UILabel> _itemLabel;
};

COMPONENT(UIObject_ProductInfoCell)
COMPONENT(UIPageGem_PackageDialog)

void UIPageGem_PackageDialog::describe(Describe<UIPageGem_PackageDialog> d) {
    using D = UIPageGem_PackageDialog;
    d.field("_productNameLabel", &D::_productNameLabel)
        .field("_salesPeriodLabel", &D::_salesPeriodLabel)
        .field("_ticketItemAmountLabel", &D::_ticketItemAmountLabel)
        .field("_productInventoryFiguresLabel", &D::_productInventoryFiguresLabel)
        .field("_productCatchCopyTextLabel", &D::_productCatchCopyTextLabel)
        .field("_productSprite", &D::_productSprite)
        .field("_ticketItemSprite", &D::_ticketItemSprite)
        .field("_scrollRoot", &D::_scrollRoot)
        .field("_purchaseButton", &D::_purchaseButton);
}

Routine UIPageGem_PackageDialog::UIInit() {
    const auto sender = NeedSenderObject<Sender>();
    const auto& ware = *sender->ItemInfo;
    _productNameLabel->setText(ware.ITEM_NAME);
    _productCatchCopyTextLabel->setText(ware.CATCH_COPY);
    // A `MAX_TOTAL_BUY_COUNT` of 0 means there is no limit, so there is no number of remaining
    // purchases to show.
    _productInventoryFiguresLabel->setText(ware.MAX_TOTAL_BUY_COUNT ? UIObjectGemCell::timesLeft(ware) : "∞");
    showPicture(*_productSprite, itemIconResID(ware.FILE_PATH));
    if (!UIObjectGemCell::isForMoney(ware)) {
        showPicture(*_ticketItemSprite, itemIconResID(ware.TICKET_FILE_PATH));
        _ticketItemAmountLabel->setText(
            fmt::format("{}{}{}", ware.TICKET_ITEM_NAME, ware.TICKET_AMOUNT, ware.TICKET_UNIT_NAME));
    }
    // This has to come before the countdown starts. A countdown that finds the time already over
    // switches the button off, and a later call here could switch it on again.
    _purchaseButton->setEnabled(ware.IS_ENABLE == 1 && !UIObjectGemCell::isSoldOut(ware));

    // A `REMAIN_SECOND` of -1 marks a ware that is sold without an end. Its period label is hidden
    // and no countdown runs.
    const bool ends = ware.REMAIN_SECOND != -1;
    _salesPeriodLabel->object()->setActive(ends);
    // The end is reckoned from the call that brought the record, not from the opening of the
    // dialog: with 600 seconds left at the call and 100 gone since, the countdown starts at 500.
    // It is started with `run`, as awaiting it would hold up the list until the sale had ended.
    if (ends) run(countDown(sender->CallAPITime + ware.REMAIN_SECOND));
    _scrollRoot->Show(ware.SET_ITEM_LIST);
    co_await _scrollRoot->Shown();
}

Routine UIPageGem_PackageDialog::countDown(double end) {
    // The time left is taken from the clock on each pass, so late wake-ups don't add up to an
    // error.
    for (double left; (left = end - engine::realTime(frames())) > 0; co_await seconds(0.5)) {
        // With 5400 seconds left, `minutes` is 90 and `days` is 0, so the hour text gets 1 and 30.
        const int minutes = int(left / 60), days = minutes / (24 * 60);
        _salesPeriodLabel->setText(
            formatText(days ? WORD_LIST::SHOP_UI_SALES_PERIOD_DAY : WORD_LIST::SHOP_UI_SALES_PERIOD_HOUR, days,
                       minutes / 60, minutes % 60));
    }
    _salesPeriodLabel->setText(WORD_LIST::SHOP_UI_EXPIRATION);
    _purchaseButton->setEnabled(false);
}

void UIPageGem_PackageDialog::UIButtonClicked(UIButton& button) {
    // A button with another name counts as a refusal.
    GetSenderObject<Sender>()->IsPurchase = button.name() == "PurchaseButton";
    Close();
}
