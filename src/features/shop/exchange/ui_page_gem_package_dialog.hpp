#pragma once
#include "core/records/shop.hpp"
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

class UIListView;

/// What a package holds and costs, and for how long it is still sold.
class UIPageGem_PackageDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGEGEM_PACKAGEDIALOG";
    static void describe(Describe<UIPageGem_PackageDialog>);

    struct Sender : SenderBase {
        Sender(Ref<API_shop_getList::shopItemInfo> itemInfo, double callAPITime)
            : ItemInfo(std::move(itemInfo)), CallAPITime(callAPITime) {}

        Ref<API_shop_getList::shopItemInfo> ItemInfo;
        double CallAPITime;      ///< from when its `REMAIN_SECOND` counts
        bool IsPurchase = false; ///< he wants it
    };

protected:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

private:
    Routine countDown(double end);

    Handle<UILabel> _productNameLabel, _salesPeriodLabel, _ticketItemAmountLabel, _productInventoryFiguresLabel,
        _productCatchCopyTextLabel;
    Handle<UISprite> _productSprite, _ticketItemSprite;
    Handle<UIListView> _scrollRoot;
    Handle<UIButton> _purchaseButton;
};
