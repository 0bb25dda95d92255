#include "features/shop/exchange/ui_page_gem.hpp"
#include "app/account_manager.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "app/app_sound.hpp"
#include "core/word_list.hpp"
#include "engine/io/clock.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/home/doors/home_grade.hpp"
#include "features/shop/doors/ui_page_gem_premium.hpp"
#include "features/shop/exchange/purchase.hpp"
#include "features/shop/exchange/ui_object_gem_cell.hpp"
#include "features/shop/exchange/ui_page_gem_check_age.hpp"
#include "features/shop/exchange/ui_page_gem_check_data.hpp"
#include "features/shop/exchange/ui_page_gem_package_dialog.hpp"
#include "features/shop/exchange/ui_page_gem_purchase_yes_no_dialog.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "services/ov_client.hpp"
#include "ui/dialogs/dialog.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/dialogs/ui_page_common_web_view_dialog.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/screens.hpp"
#include "ui/widgets/ui_common_object_tab_list4.hpp"

COMPONENT(UIPageGem)

namespace {

using ItemTab = UIPageCommon_ItemList::TAB_DIV;

/// By `TAB_LIST`: the division of the wares that a tab shows, and where the player's own goods of that kind are listed.
constexpr struct Tab {
    API_shop_getList::SHOP_DIV division;
    std::optional<ItemTab> link;
} tabs[] = {{API_shop_getList::BY_CACHE, {}},
            {API_shop_getList::BY_GEM, ItemTab::TICKET},
            {API_shop_getList::OTHER_ITEM, ItemTab::MEDAL}};

} // namespace

void UIPageGem::describe(Describe<UIPageGem> d) {
    d.field("_textEnableScrollRoot", &UIPageGem::_textEnableScrollRoot)
        .field("_textDisableScrollRoot", &UIPageGem::_textDisableScrollRoot)
        .field("_tabListObject", &UIPageGem::_tabListObject)
        .field("_labelGemSum", &UIPageGem::_labelGemSum)
        .field("_labelGemFree", &UIPageGem::_labelGemFree)
        .field("_labelInfo", &UIPageGem::_labelInfo)
        .field("_labelItemList", &UIPageGem::_labelItemList)
        .field("_btItemList", &UIPageGem::_btItemList);
}

Routine UIPageGem::UIInit() {
    const auto given = GetSenderObject<Sender>();
    _sender = std::make_shared<Sender>();
    if (given) _sender->LinkFilterDiv = given->LinkFilterDiv;
    const int tab = given ? int(given->CurrentTabDiv) : 0;
    _tabListObject->SetUp(
        {WORD_LIST::SHOP_UI_BUY_GEM, WORD_LIST::SHOP_UI_ITEM_EXCHANGE, WORD_LIST::SHOP_UI_MEDAL_EXCHANGE},
        std::clamp<int>(tab, 0, std::size(tabs) - 1));
    _labelItemList->setText(WORD_LIST::SHOP_UI_POSSESSION_ITEM);
    run(load(false));
    co_return;
}

Routine UIPageGem::load(bool isRefresh) {
    using Wares = API_shop_getList::result;
    const APIParameters fields{{"platform_div", 2}};
    const auto list = isRefresh ? co_await refreshed<Wares>(fields) : co_await loadResult<Wares>(fields);
    if (!list) co_return;
    callAPITime = engine::realTime(frames());
    _sender->ShopItemInfo = list->shopItem;
    _sender->AgeInfoList = list->CheckAgeList;
    UpdateGemCount(list->VM, list->GEM, list->CompensationGem);
    std::string info = list->PREMIUM_CATCH_COPY;
    if (!list->PREMIUM_DATE.empty()) info += "\n" + formatText(WORD_LIST::SHOP_UI_PREMIUM_PERIOD, list->PREMIUM_DATE);
    _labelInfo->setText(info);
    showTab(true);

    auto state = AppGNaviStaticParam::Instance();
    const bool hasAge = list->CheckAgeFlg && AccountManager::Instance().UserAgeDiv != 0;
    if (state->EnablePurchase && !hasAge)
        co_await dialog(this, UIPageGem_CheckAge::RES_ID, _sender);
    else
        state->PurchaseLimit = list->PurchaseLimit;
}

void UIPageGem::UpdateGemCount(int vm, int gem, int compensationGem) {
    _labelGemSum->setText(formatText(WORD_LIST::UNIT_POINT, gem));
    _labelGemFree->setText(formatText(WORD_LIST::UNIT_POINT, compensationGem));
    AppGNaviStaticParam::Instance()->VimCount = vm;
    AppGNaviStaticParam::Instance()->GemCount = gem;
}

void UIPageGem::showTab(bool staysPut) {
    const Tab& tab = tabs[_tabListObject->Current()];
    List<API_shop_getList::shopItemInfo> wares;
    for (auto& ware : _sender->ShopItemInfo)
        if (ware->SHOP_DIV_CODE == tab.division) wares.add(ware);

    const bool hasText = !_labelInfo->text().empty();
    _textEnableScrollRoot->object()->setActive(hasText);
    _textDisableScrollRoot->object()->setActive(!hasText);
    auto& list = hasText ? *_textEnableScrollRoot : *_textDisableScrollRoot;
    staysPut ? list.Update(wares) : list.Show(wares);
    _btItemList->setActive(tab.link.has_value());
}

void UIPageGem::PlaySE_ButtonPressed(const UIButton& button) {
    if (button.name() == "btnSettlement" || button.name() == "btnExchangeAct" || button.name() == "btnPurchase")
        AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
}

void UIPageGem::UIButtonClicked(UIButton& button) {
    if (_tabListObject->Choose(button))
        showTab(false);
    else if (button.name() == "btnPurchase")
        run(select(itemOf<API_shop_getList::shopItemInfo>(button)));
    else if (button.name() == "btnSettlement")
        UIPageCommon_WebViewDialog::openDialog(*ContentRoot, URL_DEF::SETTLEMENT_ACT);
    else if (button.name() == "btnExchangeAct")
        UIPageCommon_WebViewDialog::openDialog(*ContentRoot, URL_DEF::EXCHANGE_ACT);
    else if (button.name() == "btItemList")
        openItemList();
    else if (button.name() == "btnClose" && !ContentRoot->BackPage()) // on its own screen nothing lies below it
        TQUISystemManager::setScreenChange(SCREEN_LIST::MYPAGE);
}

void UIPageGem::openItemList() {
    auto sender = std::make_shared<UIPageCommon_ItemList::Sender>();
    sender->DefaultDiv = tabs[_tabListObject->Current()].link.value();
    sender->FilterDiv = _sender->LinkFilterDiv;
    ContentRoot->SwapPage(UIPageCommon_ItemList::RES_ID_DIALOG, {.sender = sender});
}

/// What he couldn't have when the list came he may have now: a new week brings some wares anew.
Task<UIPageGem::Ware> UIPageGem::renewed(Ware old) {
    co_await load(true);
    co_await whenFree(this);
    for (auto& ware : _sender->ShopItemInfo)
        if (ware->SHOP_ITEM_CODE == old->SHOP_ITEM_CODE) co_return ware;
    co_return old;
}

Routine UIPageGem::select(Ware ware) {
    if (ware->IS_PREMIUM_CONTRACT == 1) {
        openPremium(*ContentRoot, ware->SHOP_ITEM_CODE, true);
        co_return;
    }
    const bool hasEnded = ware->REMAIN_SECOND != -1 && callAPITime + ware->REMAIN_SECOND <= engine::realTime(frames());
    if (ware->IS_ENABLE != 1 || hasEnded) ware = co_await renewed(ware);
    if (!ware->SET_ITEM_LIST.empty()) {
        auto package = std::make_shared<UIPageGem_PackageDialog::Sender>(ware, callAPITime);
        co_await dialog(this, UIPageGem_PackageDialog::RES_ID, package);
        if (!package->IsPurchase || UIObjectGemCell::isForMoney(*ware)) co_return;
    }
    if (UIPageGem_CheckData::CheckShopItem(*ware))
        co_return co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, WORD_LIST::NETWORK_UNUSABLE_MESSAGE);
    auto asked = std::make_shared<UIPageGem_PurchaseYesNoDialog::Sender>(ware, ware->IS_ENABLE == 1);
    co_await dialog(this, UIPageGem_PurchaseYesNoDialog::RES_ID, asked);
    if (asked->IsYes && !UIObjectGemCell::isForMoney(*ware)) co_await exchange(ware);
}

Routine UIPageGem::exchange(Ware ware) {
    orvanta_analytics::OVClient::GetInstance().ExchangeEvent(
        std::to_string(ware->SHOP_ITEM_CODE), std::to_string(ware->SHOP_DIV_CODE), ware->TICKET_AMOUNT, 1);
    const auto result = co_await purchase(this, ware->SHOP_ITEM_CODE, ware->ITEM_CODE);
    if (!result) co_return co_await load(true); // his purse, or the ware, isn't what the page says
    UpdateGemCount(result->CurrentVm, result->CurrentGem, result->CompensationGem);
    if (result->deliveryInfo) updateGladeView(*ContentRoot, result->deliveryInfo);
    co_await notice(this, WORD_LIST::SHOP_UI_GACHA_DONE_NOTICE_TITLE, result->resultMessage);
    co_await load(true);
}
