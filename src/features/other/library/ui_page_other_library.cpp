#include "features/other/doors/ui_page_other_library.hpp"
#include "app/app_sound.hpp"
#include "core/records/unit.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/label.hpp"
#include "features/other/library/ui_object_library_cell.hpp"
#include "features/shop/doors/goods_changed.hpp"
#include "pages/calls/paged_read.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "ui/button_sounds.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/widgets/ui_common_object_tab_list4.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/sort/ui_object_formation_button_on_off.hpp"
#include "views/units/sort/ui_page_formation_set_unit_sort.hpp"

/// Every unit of the game by its number: those he has, those he has met, and the gaps.
class UIPageOther_Library : public UIPageCreatureListBase {
public:
    static void describe(Describe<UIPageOther_Library>);

protected:
    Routine UIInit() override;
    bool OnStateIdle_OtherPageOpenCheck() override;
    void UIButtonClicked(UIButton&) override;
    void PlaySE_ButtonPressed(const UIButton&) override;
    void GNaviSetting() override;

private:
    struct Tab {
        List<LibraryInfo> entries;
        int owned = 0;
    };

    Routine load(IfItFails);
    static Task<Tab> load(API_library_getListSetting::LibDiv, IfItFails);
    const Tab& tab() const { return _tabs[_tabListObject->Current()]; }
    List<LibraryInfo> sorted() const;
    void SetUnitList(bool staysPut = false);
    void switchDisplayInfo(int step);
    void sortByShownValue();
    Routine search();
    Routine openDetail(Ref<ParsedData_ServantUniq>);

    Handle<UICommonObject_TabList4> _tabListObject;
    Handle<UIListView> _sortedScrollRoot;
    Handle<UILabel> _acquisitionLabel, _labelInfoDisplay;
    Handle<UIObjectFormation_ButtonOnOff> _btFilterAcquistionToggle;
    std::vector<Handle<UIObjectFormation_ButtonOnOff>> _arrayAttribute;

    std::array<Tab, 2> _tabs;
    List<LibraryRow> _rows;
    SortInfo _sortInfo;
    DISPLAY_INFO_TYPE _displayInfoType = DISPLAY_INFO_TYPE::NUMBER;
    SeenMark<GoodsChanged> _goods;
    bool _isAscend = true; ///< as `_sortInfo` has it from the next listing on
};
using Page = UIPageOther_Library;
COMPONENT(UIPageOther_Library)

void Page::describe(Describe<Page> d) {
    d.field("_tabListObject", &Page::_tabListObject)
        .field("_sortedScrollRoot", &Page::_sortedScrollRoot)
        .field("_acquisitionLabel", &Page::_acquisitionLabel)
        .field("_labelInfoDisplay", &Page::_labelInfoDisplay)
        .field("_btFilterAcquistionToggle", &Page::_btFilterAcquistionToggle)
        .field("_arrayAttribute", &Page::_arrayAttribute);
}

void Page::GNaviSetting() {
    const auto sender = GetSenderObject<UIPageOther_Library_Sender>();
    showBarsBackToScreen(Bars::GENERAL, sender ? sender->BackPageResId : "");
}

Routine Page::UIInit() {
    _tabListObject->SetUp({WORD_LIST::LIBRARY_UI_NORMAL, WORD_LIST::LIBRARY_UI_LIMITED_TIME}, 0);
    _btFilterAcquistionToggle->SetOff();
    co_await load(IfItFails::Ask);
    FlickScreen([this] { switchDisplayInfo(-1); }, [this] { switchDisplayInfo(1); });
    co_await _sortedScrollRoot->Shown();
}

/// He may have bought a look, or crystals.
bool Page::OnStateIdle_OtherPageOpenCheck() {
    if (_goods.HasNew(*ContentRoot)) run(_goods.renews(load(IfItFails::Throw)));
    return UIPageCreatureListBase::OnStateIdle_OtherPageOpenCheck();
}

Routine Page::load(IfItFails ifItFails) {
    _goods.HasNew(*ContentRoot);
    // The detail page pays with the crystals that this tells of.
    ContentRoot->Stack().set(co_await readSetting<API_unit_getListSetting::result>({}, ifItFails));
    auto usual = co_await load(API_library_getListSetting::Normal, ifItFails),
         limited = co_await load(API_library_getListSetting::Limited, ifItFails);
    _tabs = {std::move(usual), std::move(limited)};
    SetUnitList(true);
}

Task<Page::Tab> Page::load(API_library_getListSetting::LibDiv division, IfItFails ifItFails) {
    const APIParameters fields{{"lib_div", division}};
    const auto setting = co_await readSetting<API_library_getListSetting::result>(fields, ifItFails);
    Tab tab{.owned = setting && setting->ownerInfo ? setting->ownerInfo->owner : 0};
    for (auto& entry : co_await readPages(setting, &API_library_getList::result::LibList, fields, ifItFails))
        tab.entries.add(std::make_shared<LibraryInfo>(*entry));
    co_return tab;
}

/// A gap has the lowest of all values, and passes every filter but a search for words.
List<LibraryInfo> Page::sorted() const {
    const UnitSieve sieve(_sortInfo, nullptr);
    const int direction = _sortInfo.isAscend ? 1 : -1;
    std::vector<Ref<LibraryInfo>> passed;
    for (auto& entry : tab().entries) {
        if (_btFilterAcquistionToggle->isOn() && entry->GetDiv != LibraryInfo::GET_DIV::ACQUISITION) continue;
        if (entry->ServantData ? sieve.Shows(*entry->ServantData) : _sortInfo.searchText.empty())
            passed.push_back(entry);
    }
    std::ranges::stable_sort(passed, {}, [&](auto& entry) -> long long {
        if (_sortInfo.key == SortInfo::NONE) return entry->LibNumber * direction;
        return entry->ServantData ? sieve.Rank(*entry->ServantData) : -direction;
    });
    List<LibraryInfo> list;
    for (auto& entry : passed) list.add(entry);
    return list;
}

void Page::SetUnitList(bool staysPut) {
    for (std::size_t i = 0; i < _arrayAttribute.size(); ++i) _sortInfo.filterAttr[i] = _arrayAttribute[i]->isOn();
    _sortInfo.isAscend = _isAscend;
    _acquisitionLabel->setText(std::to_string(tab().owned));
    _rows = {};
    for (auto& entry : sorted()) _rows.add(std::make_shared<LibraryRow>(entry, _displayInfoType));
    staysPut ? _sortedScrollRoot->Update(_rows) : _sortedScrollRoot->Show(_rows);
}

void Page::switchDisplayInfo(int step) {
    using enum DISPLAY_INFO_TYPE;
    constexpr std::array cycle{NUMBER, COST, SPEED, ATK, HP};
    const auto shown = std::ranges::find(cycle, _displayInfoType) - cycle.begin();
    _displayInfoType = cycle[(shown + cycle.size() + step) % cycle.size()];
    _isAscend = true;
    _labelInfoDisplay->setText(UIObjectLibraryCell::NameOf(_displayInfoType));
    for (auto& row : _rows) row->shows = _displayInfoType;
    _sortedScrollRoot->Refresh();
}

void Page::sortByShownValue() {
    _isAscend = !_isAscend;
    _sortInfo.key =
        _displayInfoType == DISPLAY_INFO_TYPE::NUMBER ? SortInfo::NONE : SortInfo::BTN_SORT(_displayInfoType);
    SetUnitList();
}

void Page::UIButtonClicked(UIButton& button) {
    if (_tabListObject->Choose(button)) SetUnitList();
    if (auto toggle = button.get<UIObjectFormation_ButtonOnOff>()) toggle->Press(), SetUnitList();
    if (button.name() == "btSort") sortByShownValue();
    if (button.name() == "btDrowModeSwitch") switchDisplayInfo(1);
    if (button.name() == "btSearch") run(search());
    if (auto row = itemOf<LibraryRow>(button)) run(openDetail(row->info->ServantData));
}

void Page::PlaySE_ButtonPressed(const UIButton& button) {
    playButtonSound(button, {.main = {"btSearch"}, .selecting = {"btDrowModeSwitch", "btSort", "Tab1", "Tab2"}});
}

Routine Page::search() {
    if (!co_await chooseSort(this, _sortInfo)) co_return;
    for (std::size_t i = 0; i < _arrayAttribute.size(); ++i) _arrayAttribute[i]->SetBool(_sortInfo.filterAttr[i]);
    _isAscend = _sortInfo.isAscend;
    SetUnitList();
}

Routine Page::openDetail(Ref<ParsedData_ServantUniq> unit) {
    AppSound::PlaySE(AppSound::SEID::BUTTON_OK);
    UIPageCommon_ServantDetail::openServantDetail(*ContentRoot, unit, {});
    co_await whenFree(this);
    _sortedScrollRoot->Refresh(); // it may have grown there, or changed its skin
}
