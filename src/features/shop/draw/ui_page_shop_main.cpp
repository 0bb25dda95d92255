#include "features/shop/draw/ui_page_shop_main.hpp"
#include "app/app_define.hpp"
#include "app/start/app_ui_managers.hpp"
#include "app/tutorial/app_tutorial_manager.hpp"
#include "core/records/api_error_code.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "features/other/doors/ui_page_other_skin_list.hpp"
#include "features/shop/balances.hpp"
#include "features/shop/doors/ui_page_gem.hpp"
#include "features/shop/doors/wanted_box.hpp"
#include "features/shop/draw/ui_object_gacha_gacha_info.hpp"
#include "features/shop/draw/ui_object_gacha_gacha_menu.hpp"
#include "features/shop/draw/ui_page_common_gacha_box.hpp"
#include "features/shop/sale/ui_page_shop_sell_creature.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/question.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "services/adjust.hpp"
#include "services/ov_client.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/screens.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"

COMPONENT(UIPageShop_Main)

namespace {

// A draw's error codes.
constexpr int CANT_PAY = int(API_ERROR_CODE::R_BAD_STATUS), BOX_HAS_GONE = int(API_ERROR_CODE::A_OUT_OF_PERIOD);
constexpr const char* IMG_ID_DEFAULT_BOX = "90300002";
/// The `PAGE_DIV` of the box that was last drawn from. The pages' store goes with the screen: a new visit has none.
constexpr const char* LAST_PAGE_DIV = "STACK_LAST_PAGE_DIV";

const bool preloads =
    AppUIContentManager::Preload({SCREEN_LIST::SHOP, UIPageShop_Main::RES_ID}, UIPageShop_Main::CallPreAPI);

bool isTutorialDraw() { return AppTutorialManager::Instance()->NowStep() == AppTutorialManager::S0210_GACHA; }

std::string refusalText(int errorCode) {
    switch (errorCode) {
    case BOX_HAS_GONE: return WORD_LIST::SHOP_UI_GACHA_ERROR_NOTICE_MSG_3005;
    case CANT_PAY: return WORD_LIST::SHOP_UI_GACHA_ERROR_NOTICE_MSG_1003;
    default: return WORD_LIST::SHOP_UI_GACHA_ERROR_NOTICE_MSG;
    }
}

} // namespace

void UIPageShop_Main::describe(Describe<UIPageShop_Main> d) {
    d.field("_gachaMenu", &UIPageShop_Main::_gachaMenu)
        .field("_btBuy", &UIPageShop_Main::_btBuy)
        .field("_btSellCreature", &UIPageShop_Main::_btSellCreature);
}

void UIPageShop_Main::CallPreAPI() {
    AppWWWManager::Instance()->CallPreloadAPI<API_gacha_getList::result>();
    AppWWWManager::Instance()->CallPreloadAPI<API_chara_getSaleList::result>();
}

void UIPageShop_Main::GNaviSetting() { showBarsBackHome(Bars::GENERAL); }

Routine UIPageShop_Main::UIInit() {
    auto tutorial = AppTutorialManager::Instance();
    auto page = ContentRoot->Stack().get<int>(LAST_PAGE_DIV);
    if (!page) TQAudioManager::Play("RES_ID_SE_MOVIE_GACHABOX_ENTER");
    if (!page) page = TQStackManager::get<int>(WANTED_BOX);
    TQStackManager::set(WANTED_BOX, nullptr);

    if (!tutorial->IsTutorialMode()) {
        auto server = AppWWWManager::Instance();
        _goods.HasNew(*ContentRoot);
        _saleListResult = co_await server->PreloadCacheOrWWWCallEnumrator<API_chara_getSaleList::result>();
        _gachaListResult = co_await server->PreloadCacheOrWWWCallEnumrator<API_gacha_getList::result>();
    } else if (!isTutorialDraw())
        _gachaListResult = tutorial->getAPIShopResult();
    if (!_gachaListResult) _gachaListResult = std::make_shared<API_gacha_getList::result>();

    _btSellCreature->object()->setActive(_saleListResult && !_saleListResult->saleCharaList.empty());
    _btBuy->setEnabled(AppGNaviStaticParam::Instance()->EnablePurchase);
    co_await _gachaMenu->SetUp(Loader(), _gachaListResult);
    if (page) _gachaMenu->selectWithPageDiv(*page);
    _gachaMenu->Entry();
    updateButtonDelegate();
    if (tutorial->IsTutorialMode()) setButtonActive(false);
}

bool UIPageShop_Main::OnStateIdle_OtherPageOpenCheck() {
    auto tutorial = AppTutorialManager::Instance();
    if (isTutorialDraw())
        return UIPageCommon_GachaBox::Present(*ContentRoot, tutorial->getAPIGachaResult(), IMG_ID_DEFAULT_BOX);
    if (tutorial->isOnStateIdle_PlayTutorial(*ContentRoot)) return true;

    for (auto& ticket : _gachaListResult->ticketItemList)
        if (ticket->ITEM_CODE == AppDefine::FREE_GEM) ticket->AMOUNT = AppGNaviStaticParam::Instance()->GemCount;
    if (_goods.HasNew(*ContentRoot)) run(recount());
    return UIAnimatorPageAppBase::OnStateIdle_OtherPageOpenCheck();
}

/// Tickets and crystals that he has just bought in the exchange are there at once, and those that have gone are gone.
Routine UIPageShop_Main::recount() {
    const auto list = co_await refreshed<API_gacha_getList::result>();
    if (!list) co_return;
    _gachaListResult->ticketItemList = list->ticketItemList;
    _gachaMenu->ShowTickets(list->ticketItemList);
    if (const auto sales = co_await refreshed<API_chara_getSaleList::result>()) _saleListResult = sales;
}

// ---- buttons

void UIPageShop_Main::PlaySE_ButtonPressed(const UIButton& button) {
    const auto& name = button.name();
    TQAudioManager::Play(name.starts_with("btSlide") || name == "objThumbnail" ? "RES_ID_SE_UI_TextCursor"
                                                                               : "RES_ID_SE_UI_Button_Main");
}

void UIPageShop_Main::UIButtonClicked(UIButton& button) {
    const auto& name = button.name();
    if (name == "btGachaPlay1" || name == "btGachaPlay6") {
        // Not on a page that is sliding away.
        if (button.object()->above<UIObjectGacha_GachaInfo>() == _gachaMenu->Current())
            run(askToDraw(name == "btGachaPlay6"));
    } else if (name == "objThumbnail")
        UIPageCommon_ServantDetail::openServantDetail_charaInfo(
            *ContentRoot, button.object()->above<UIObjectGacha_PickupServant>()->CharaInfo(),
            {.isSkinListEnable = true});
    else if (name == "btSlideLeft")
        _gachaMenu->changeLeftInfo();
    else if (name == "btSlideRight")
        _gachaMenu->changeRightInfo();
    else if (name == "btInfo")
        _gachaMenu->OpenGachaDetailWebView(*ContentRoot);
    else if (name == "btnShare")
        _gachaMenu->SharePickup(*ContentRoot);
    else if (name == "btTips")
        run(notice(this, WORD_LIST::SHOP_UI_MAIN_TIPS_TITLE, WORD_LIST::SHOP_UI_MAIN_TIPS_MSG));
    else if (name == "btGemBuy")
        ContentRoot->PageOpenOverFrame(UIPageGem_Sender::RES_ID, {.sender = std::make_shared<UIPageGem_Sender>()});
    else if (name == "btMenuSkin")
        showSkinList(UIPageOther_SkinList_Sender::TAB_LIST::SHOP_LIST, SCREEN_LIST::SHOP);
    else if (name == "btSellCreature")
        openSale();
}

void UIPageShop_Main::openSale() {
    auto sender = std::make_shared<UIPageShop_SellCreature::Sender>();
    sender->saleInfo = _saleListResult;
    ContentRoot->PageOpen(UIPageShop_SellCreature::RES_ID, {.sender = sender});
}

// ---- the draw

Routine UIPageShop_Main::askToDraw(std::size_t way) {
    const auto page = _gachaMenu->Current()->PageInfo();
    if (way >= page->gachaList.size()) co_return;
    const auto gacha = page->gachaList[way];
    auto ticket = getGachaTicketInfo(*gacha, _gachaListResult->ticketItemList);
    const auto lacks = [&] { return !ticket || ticket->AMOUNT < gacha->TICKET_NUM; };
    if (lacks() && gacha->TICKET_ITEM_CODE != AppDefine::FREE_GEM) { // a new day may have brought one
        co_await recount();
        co_await whenFree(this);
        ticket = getGachaTicketInfo(*gacha, _gachaListResult->ticketItemList);
    }
    if (lacks())
        co_return co_await notice(this, WORD_LIST::SHOP_UI_GACHA_COST_NOT_ENOUGH_NOTICE_TITLE,
                                  formatText(WORD_LIST::SHOP_UI_GACHA_COST_NOT_ENOUGH_NOTICE_MSG,
                                             ticket ? ticket->ITEM_NAME : WORD_LIST::NAME_ITEM));

    const auto message =
        formatText(WORD_LIST::SHOP_UI_GACHA_CONFIRM_MSG, ticket->ITEM_NAME, gacha->TICKET_NUM, ticket->UNIT_NAME);
    if (co_await question(this, message, WORD_LIST::SHOP_UI_GACHA_CONFIRM_TITLE, WORD_LIST::ANSWER_YES,
                          WORD_LIST::ANSWER_CANCEL))
        co_await PlayGacha(gacha, page);
}

Routine UIPageShop_Main::PlayGacha(Ref<API_gacha_getList::gachaInfo> gacha, Ref<API_gacha_getList::gachaPage> page) {
    orvanta_analytics::OVClient::GetInstance().RegisterEvent("do_gacha", {}, 0);
    co_await whenFree(this);
    const auto result = co_await loadResult<API_gacha_execute::result>({{"gacha_code", gacha->GACHA_CODE},
                                                                        {"use_item_code", gacha->TICKET_ITEM_CODE},
                                                                        {"use_item_count", gacha->TICKET_NUM},
                                                                        {"gacha_hash", gacha->GACHA_HASH}});
    if (!result) co_return;
    if (result->errorCode) {
        co_await notice(this, WORD_LIST::NETWORK_ERROR_TITLE, refusalText(result->errorCode));
        if (result->errorCode != BOX_HAS_GONE) co_return co_await recount();
        co_await whenFree(this);
        ContentRoot->Stack().set(LAST_PAGE_DIV, page->PAGE_DIV); // another stands in its place
        ContentRoot->PageOpen(RES_ID);
        co_return;
    }
    if (result->gachaResult.empty()) throw std::runtime_error("the draw has brought nobody");

    if (AppTutorialManager::Instance()->IsTutorialEnd()) Adjust::tqTrackEvent(Adjust::ADJUST_EVENT_GACHA);
    TQAudioManager::Play("RES_ID_SE_UI_USE_GEM");
    takeBalances(*result);
    ContentRoot->Stack().set(LAST_PAGE_DIV, page->PAGE_DIV);
    co_await whenFree(this);
    UIPageCommon_GachaBox::Present(*ContentRoot, result, page->OBJECT_FILE_PATH);
}
