#include "app/app_sound.hpp"
#include "app/watch_battle.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/input.hpp"
#include "engine/ui/label.hpp"
#include "features/versus/watching/ui_object_watching_cell.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/question.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/navigation/bars.hpp"
#include "ui/widgets/chosen_tab.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"

/// The battles that can be watched, running or over, on four tabs. The fifth finds one by its replay id.
class UIPageWatching_Main : public UIPageAppBase {
public:
    /// `None`: the field for an id is shown.
    using ListType = API_pvp_getBattleList::ListType;
    static void describe(Describe<UIPageWatching_Main>);

private:
    Routine UIInit() override;
    void UIButtonClicked(UIButton&) override;
    void GNaviSetting() override;

    void markTab(const UIButton&);
    void showView(ListType);
    Routine OpenListPage(ListType);
    Routine search();
    Routine offer(Handle<UIObject_WatchingCell>);

    Handle<UIListView> _listView;
    Handle<Object> _searchView, _tabCursor;
    Handle<engine::UIInput> _battleIDInput;
    std::vector<Handle<UIButton>> _tabButtons;

    ListType _currentListType = ListType::None;
    engine::Running _acting;
};
COMPONENT(UIPageWatching_Main)

using Page = UIPageWatching_Main;
using Battles = API_pvp_getBattleList::result;

/// In the order of the tabs.
static constexpr Page::ListType tabTypes[] = {Page::ListType::HighRanked, Page::ListType::PickUp,
                                              Page::ListType::MirvekAndFollow, Page::ListType::Mine,
                                              Page::ListType::None};

void Page::describe(Describe<Page> d) {
    d.field("_listView", &Page::_listView)
        .field("_searchView", &Page::_searchView)
        .field("_tabCursor", &Page::_tabCursor)
        .field("_battleIDInput", &Page::_battleIDInput)
        .field("_tabButtons", &Page::_tabButtons);
}

Routine Page::UIInit() {
    markTab(*_tabButtons.front());
    co_await OpenListPage(ListType::HighRanked);
}

void Page::GNaviSetting() { showBarsBackHome(Bars::GENERAL); }

void Page::UIButtonClicked(UIButton& button) {
    if (_acting) return;
    for (std::size_t i = 0; i < _tabButtons.size(); ++i) {
        if (_tabButtons[i].get() != &button || tabTypes[i] == _currentListType) continue;
        markTab(button);
        if (tabTypes[i] == ListType::None)
            showView(ListType::None);
        else
            _acting = run(OpenListPage(tabTypes[i]));
    }
    if (button.name() == "SearchButton") _acting = run(search());
    if (button.name() == "WatchButton") _acting = run(offer(button.object()->above<UIObject_WatchingCell>()));
    if (const auto unit = UIObject_WatchingUserInfoView::UnitOf(button)) {
        AppSound::PlaySE(AppSound::SEID::SELECT);
        UIPageCommon_ServantDetail::openServantDetail_charaInfo(*ContentRoot, unit, {.isSkinListEnable = true});
    }
}

void Page::markTab(const UIButton& chosen) {
    for (auto& tab : _tabButtons) markChosen(*tab, tab.get() == &chosen);
    _tabCursor->setPosition({chosen.object()->position().x, _tabCursor->position().y, 0});
}

void Page::showView(ListType type) {
    _currentListType = type;
    _battleIDInput->setValue("");
    _searchView->setActive(type == ListType::None);
    _listView->object()->setActive(type != ListType::None);
}

Routine Page::OpenListPage(ListType type) {
    const auto got = co_await loadResult<Battles>({{"list_type", type}});
    showView(type);
    _listView->Show(got ? got->battleList : List<WatchingInfo>{});
    co_await _listView->Shown();
}

Routine Page::search() {
    const auto got =
        co_await loadResult<Battles>({{"list_type", ListType::None}, {"battle_id", _battleIDInput->value()}});
    if (!got) co_return;
    if (got->battleList.empty()) {
        co_await notice(this, WORD_LIST::WATCHING_UI_NOT_REPLAY_TITLE, WORD_LIST::WATCHING_UI_NOT_REPLAY_MESSAGE);
        showView(ListType::None);
    } else if (got->battleList[0]->ENABLE_VIEW != 1) {
        co_await notice(this, WORD_LIST::WATCHING_UI_EXPIRED_REPLAY_TITLE,
                        WORD_LIST::WATCHING_UI_EXPIRED_REPLAY_MESSAGE);
        showView(ListType::None);
    } else {
        showView(ListType::BattleID);
        _listView->Show(got->battleList);
    }
}

Routine Page::offer(Handle<UIObject_WatchingCell> cell) {
    const int battle = cell->Item()->BATTLE_ID;
    const auto [owner, challenger] = cell->Names();
    const auto message = formatText(WORD_LIST::WATCHING_UI_CONFIRMATION_MESSAGE, owner, challenger);
    if (co_await question(this, message, WORD_LIST::WATCHING_UI_CONFIRMATION_TITLE, WORD_LIST::WATCHING_UI_IS_WATCHING,
                          WORD_LIST::WATCHING_UI_CLOSE))
        co_await watchBattle(battle);
}
