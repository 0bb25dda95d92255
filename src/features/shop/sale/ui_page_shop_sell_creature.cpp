/*
 * Shows the servants on sale from the list its sender brings, and hands the terms of a sale to the
 * servant's detail page when a thumbnail is pressed. The outcome comes back through
 * `AfterSellAction` to `afterSale`, which updates the shared records and the list, fetches a new
 * list if the period has run out, or leaves the page on another failure. Apart from that, the idle
 * check fetches the list again when goods have changed elsewhere. `_saleInfo` is the one source
 * for the list and the crystal count.
 */
#include "features/shop/sale/ui_page_shop_sell_creature.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/shop/draw/ui_page_shop_main.hpp"
#include "features/shop/sale/ui_object_shop_sale_cell.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "resources/tweens/tweener.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/navigation/bars.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/ui_object_common_servant_icon.hpp"

COMPONENT(UIPageShop_SellCreature)

void UIPageShop_SellCreature::describe(Describe<UIPageShop_SellCreature> d) {
    d.field("_labelCurrentCrystalNum", &UIPageShop_SellCreature::_labelCurrentCrystalNum)
        .field("_labelInfoDisplay", &UIPageShop_SellCreature::_labelInfoDisplay)
        .field("_servantListScrollGen", &UIPageShop_SellCreature::_servantListScrollGen);
}

Routine UIPageShop_SellCreature::UIInit() {
    _saleInfo = NeedSenderObject<Sender>()->saleInfo;
    // The answer is dropped on purpose: the call marks the present state as seen, so the first
    // idle check doesn't fetch again what the sender has just brought.
    _goods.HasNew(*ContentRoot);
    co_await setUpSpoilList();
}

void UIPageShop_SellCreature::GNaviSetting() { showBarsBackToPage(Bars::HERO, UIPageShop_Main::RES_ID); }

/// He may have bought crystals in the exchange.
bool UIPageShop_SellCreature::OnStateIdle_OtherPageOpenCheck() {
    if (_goods.HasNew(*ContentRoot)) run(renew());
    return UIPageAppBase::OnStateIdle_OtherPageOpenCheck();
}

Routine UIPageShop_SellCreature::setUpSpoilList() {
    _labelCurrentCrystalNum->setText(std::to_string(_saleInfo->dustPoint));
    _servantListScrollGen->Update(_saleInfo->saleCharaList);
    // The cells have to be there first, because `switchDisplayInfo` looks for the icons beneath
    // the list.
    co_await _servantListScrollGen->Shown();
    // Applies the player's last choice again, so a renewed list doesn't fall back to cost.
    switchDisplayInfo(_displayInfoType);
}

void UIPageShop_SellCreature::switchDisplayInfo(DISPLAY_INFO_TYPE type) {
    _displayInfoType = type;
    const bool isCost = type == DISPLAY_INFO_TYPE::COST;
    _labelInfoDisplay->setText(isCost ? WORD_LIST::COST : WORD_LIST::SPEED);
    // Reaches only the icons that exist at this moment, which is why it is called again after the
    // list has been filled.
    for (auto* icon : _servantListScrollGen->object()->all<UIObjectCommon_ServantIcon>())
        isCost ? icon->ChangeCostInfo() : icon->ChangeSpeedInfo();
}

void UIPageShop_SellCreature::PlaySE_ButtonPressed(const UIButton& button) {
    if (button.name() == "btInfoSelector")
        TQAudioManager::Play("RES_ID_SE_UI_Button_Selecting");
    else if (button.name() != "objThumbnail")
        TQAudioManager::Play("RES_ID_SE_UI_Button_Main");
}

void UIPageShop_SellCreature::UIButtonClicked(UIButton& button) {
    if (button.name() == "objThumbnail")
        openServantDetail(button.object()->above<UIObjectShop_SaleCell>()->Item());
    else if (button.name() == "btInfoSelector")
        switchDisplayInfo(_displayInfoType == DISPLAY_INFO_TYPE::COST ? DISPLAY_INFO_TYPE::SPEED
                                                                      : DISPLAY_INFO_TYPE::COST);
    else if (button.name() == "btInfo")
        run(notice(this, WORD_LIST::SHOP_UI_SELLCREATURE_TIPS_TITLE, WORD_LIST::SHOP_UI_SELLCREATURE_TIPS_MSG));
    else if (button.name() == "btShop")
        ContentRoot->PageOpen(UIPageShop_Main::RES_ID);
}

void UIPageShop_SellCreature::openServantDetail(Sale sale) {
    // A servant the player doesn't own has no detail. The cell switches its icon's button off by
    // the same test.
    if (!sale->charaInfo || !sale->charaInfo->CHARA_ID) return;
    TQAudioManager::Play("RES_ID_SE_UI_TextCursor");
    auto offer = std::make_shared<SellModeInfo>();
    offer->LimitDate = UIObjectShop_SaleCell::getLimitDateTExt(sale->endDate);
    offer->RemainNum = sale->remainSaleCount;
    offer->LimitNum = sale->saleLimitCount;
    offer->ExchangeCrystal = sale->sellingPrice;
    offer->DustPoint = _saleInfo->dustPoint;
    // The sale may end after this page has gone, so the page is held by a handle and checked
    // before use. `sale` is captured as a reference of its own, which keeps the record alive even
    // if `renew` has replaced the list meanwhile.
    offer->AfterSellAction = [self = Handle(this), sale](const Ref<API_chara_sellChara::result>& result,
                                                         int remainNum) {
        if (self) self->run(self->afterSale(sale, result, remainNum));
    };
    UIPageCommon_ServantDetail::openServantDetail(
        *ContentRoot, std::make_shared<ParsedData_ServantUniq>(sale->charaInfo),
        {.eventLevelup = [list = _servantListScrollGen] { list->Refresh(); }, .sellModeInfo = offer});
}

Routine UIPageShop_SellCreature::afterSale(Sale sale, Ref<API_chara_sellChara::result> result, int remainNum) {
    // This has to be tested before the general error below, which would leave the page. When only
    // the period has run out, other servants may still be on sale, so the list is fetched anew.
    if (result->errorCd == int(API_ERROR_CODE::A_OUT_OF_PERIOD)) co_return co_await renew();
    if (result->errorCd || !result->charaInfo) co_return co_await leave();

    _saleInfo->dustPoint = result->afterDustPoint;
    _labelCurrentCrystalNum->setText(std::to_string(_saleInfo->dustPoint));
    // The record is shared with the detail's callback and changed in place, so a `Refresh` is
    // enough and the server needn't be asked for the whole list.
    sale->charaInfo = result->charaInfo;
    // The sale is done, so the record no longer carries an offer: opened again, the detail gets 0
    // as `ExchangeCrystal`.
    sale->enableSaleFlg = sale->sellingPrice = 0;
    sale->remainSaleCount = remainNum;
    _servantListScrollGen->Refresh();
    co_await whenIdle(ContentRoot); // the detail may still lie above this page
    UIPageCommon_OkDialog::openDialog(*ContentRoot, WORD_LIST::CREATURE_DETAIL_UI_RESULT_EXCHANGE_TITLE,
                                      WORD_LIST::CREATURE_DETAIL_UI_RESULT_EXCHANGE_MSG);
}

// If the request fails, the old list stays up. An empty list means there is nothing left to sell,
// and the page is left.
Routine UIPageShop_SellCreature::renew() {
    const auto list = co_await refreshed<API_chara_getSaleList::result>();
    if (!list) co_return;
    if (list->saleCharaList.empty()) co_return co_await leave();
    // Replaced only once the new list is known to be usable, since the other methods read
    // `_saleInfo` without a null check.
    _saleInfo = list;
    co_await setUpSpoilList();
}

/// Goes back to the merchant, now or when the pages above this one have gone.
Routine UIPageShop_SellCreature::leave() {
    co_await whenFree(this);
    ContentRoot->PageOpen(UIPageShop_Main::RES_ID);
}
