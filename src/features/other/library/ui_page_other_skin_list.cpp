#include "features/other/doors/ui_page_other_skin_list.hpp"
#include "app/app_sound.hpp"
#include "core/records/chara.hpp"
#include "core/records/unit.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "features/other/library/skin_shop_info.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "pages/calls/paged_read.hpp"
#include "pages/tq_ui_system_manager.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/screens.hpp"
#include "ui/widgets/ui_common_object_tab_list4.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"

/// The looks that the player has, and those on sale. A tap opens the unit's detail, where they are worn and bought.
class UIPageOther_SkinList : public UIPageAppBase {
public:
    using Sender = UIPageOther_SkinList_Sender;
    using TAB_LIST = Sender::TAB_LIST;
    static void describe(Describe<UIPageOther_SkinList>);

protected:
    Routine UIInit() override;
    bool OnStateIdle_OtherPageOpenCheck() override;
    void UIButtonClicked(UIButton&) override;
    void GNaviSetting() override;

private:
    Routine LoadSkinList(IfItFails);
    void changeTabDiv();
    Routine openDetail(Ref<SkinShopInfo>);

    Handle<UICommonObject_TabList4> _tabListObject;
    Handle<UIListView> _hasListScrollRoot, _shopListScrollRoot;
    Handle<Object> _tailor; ///< stands where a single row of cards leaves room
    bool _hasRoom[2] = {};
    SeenMark<GoodsChanged> _goods;
};
using Page = UIPageOther_SkinList;
COMPONENT(UIPageOther_SkinList)

void Page::describe(Describe<Page> d) {
    d.field("_tabListObject", &Page::_tabListObject)
        .field("_hasListScrollRoot", &Page::_hasListScrollRoot)
        .field("_shopListScrollRoot", &Page::_shopListScrollRoot)
        .field("_tailor", &Page::_tailor);
}

void Page::GNaviSetting() {
    const auto sender = GetSenderObject<Sender>();
    showBarsBackToScreen(Bars::GENERAL, sender ? sender->BackPageResId : "");
}

Routine Page::UIInit() {
    const auto sender = GetSenderObject<Sender>();
    _tabListObject->SetUp({WORD_LIST::CREATURE_GET, WORD_LIST::ITEM_SALE},
                          int(sender ? sender->TargetTab : TAB_LIST::HAS_LIST));
    co_await LoadSkinList(IfItFails::Ask);
}

/// The exchange has skins too.
bool Page::OnStateIdle_OtherPageOpenCheck() {
    if (_goods.HasNew(*ContentRoot)) run(_goods.renews(LoadSkinList(IfItFails::Throw)));
    return UIPageAppBase::OnStateIdle_OtherPageOpenCheck();
}

Routine Page::LoadSkinList(IfItFails ifItFails) {
    _goods.HasNew(*ContentRoot);
    // The detail page pays with the crystals that this tells of.
    ContentRoot->Stack().set(co_await readSetting<API_unit_getListSetting::result>({}, ifItFails));
    const auto setting = co_await readSetting<API_chara_getSkinListSetting::result>({}, ifItFails);
    const auto units = co_await readPages(setting, &API_chara_getSkinList::result::aryCharaInfo, {}, ifItFails);
    List<SkinShopInfo> owned, onSale;
    for (auto& unit : units)
        for (auto& look : SkinShopInfoMapper::ToSkinShopInfoList(unit)) {
            if (look->HasItem()) owned.add(look);
            if (look->IsOnSale()) onSale.add(look);
        }
    _hasListScrollRoot->Update(owned);
    _shopListScrollRoot->Update(onSale);
    co_await _hasListScrollRoot->Shown();
    co_await _shopListScrollRoot->Shown();
    auto isARow = [](const List<SkinShopInfo>& looks) { return !looks.empty() && looks.size() <= 3; };
    _hasRoom[0] = isARow(owned), _hasRoom[1] = isARow(onSale);
    changeTabDiv();
}

void Page::changeTabDiv() {
    const bool shop = TAB_LIST(_tabListObject->Current()) == TAB_LIST::SHOP_LIST;
    _hasListScrollRoot->object()->setActive(!shop);
    _shopListScrollRoot->object()->setActive(shop);
    _tailor->setActive(_hasRoom[shop]);
}

void Page::UIButtonClicked(UIButton& button) {
    if (_tabListObject->Choose(button)) changeTabDiv();
    if (auto look = itemOf<SkinShopInfo>(button)) run(openDetail(look));
}

Routine Page::openDetail(Ref<SkinShopInfo> look) {
    AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
    auto changed = std::make_shared<bool>();
    UIPageCommon_ServantDetail::openServantDetail(
        *ContentRoot, look->ParentServantData(),
        {.eventLevelup = [changed] { *changed = true; }, .isShowSkinListFirst = true});
    co_await whenFree(this);
    if (*changed) co_await _goods.renews(LoadSkinList(IfItFails::Throw));
}

void showSkinList(Page::TAB_LIST tab, std::string backScreen) {
    auto sender = std::make_shared<Page::Sender>();
    sender->TargetTab = tab;
    sender->BackPageResId = std::move(backScreen);
    TQUISystemManager::setScreenChange(SCREEN_LIST::OTHER,
                                       {.subPage = sender->RES_ID, .sender = sender, .isForceSamePage = true});
}
