#pragma once
#include "core/records/shop.hpp"
#include "core/widgets.hpp"
#include "ui/ui_animator_page_app_base.hpp"

/// Shows what a ware costs and brings, and asks whether it shall be bought.
class UIPageGem_PurchaseYesNoDialog : public UIAnimatorPageAppBase {
public:
    static constexpr const char* RES_ID = "RES_ID_UIPAGEGEM_PURCHASEYESNODIALOG";
    static void describe(Describe<UIPageGem_PurchaseYesNoDialog>);

    struct Sender : SenderBase {
        Sender(Ref<API_shop_getList::shopItemInfo> itemInfo, bool isButtonEnabled)
            : ItemInfo(std::move(itemInfo)), IsButtonEnabled(isButtonEnabled) {}

        Ref<API_shop_getList::shopItemInfo> ItemInfo;
        bool IsButtonEnabled;
        bool IsYes = false; ///< his answer
    };

protected:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;

private:
    Handle<UILabel> _messageLabel, _productLabel, _ticketLabel, _ownerTicketLabel;
    Handle<UISprite> _productSprite, _ticketSprite, _spriteFrame;
    Handle<UIButton> _btOK;
    Handle<Object> _price, _product;
};

/// How many of a good the player had before an exchange, and has now. Its sender is the exchange's.
class UIPageGem_Result : public UIAnimatorPageAppBase {
public:
    static void describe(Describe<UIPageGem_Result>);

protected:
    bool leadsOn() const override { return true; }
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override { Close(); }

private:
    Handle<UISprite> _itemTex;
    Handle<UILabel> _label;
};
