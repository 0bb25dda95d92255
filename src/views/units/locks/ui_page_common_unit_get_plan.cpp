#include "views/units/locks/ui_page_common_unit_get_plan.hpp"
#include "app/app_gnavi_static_param.hpp"
#include "core/word_list.hpp"
#include "engine/ui/button.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/scroll_view.hpp"
#include "engine/ui/table.hpp"
#include "pages/calls/load_result.hpp"
#include "pages/calls/refreshed.hpp"
#include "pages/tq_ui_content_manager.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "ui/button_sounds.hpp"
#include "ui/dialogs/ui_page_common_ok_dialog.hpp"
#include "ui/lists/ui_list_view.hpp"
#include "ui/widgets/ui_common_object_on_off_button.hpp"
#include "views/units/detail/ui_page_common_servant_detail.hpp"
#include "views/units/locks/lock_on.hpp"
#include "views/units/locks/unit_get_plan.hpp"
#include "views/units/ui_common_object_plane_thumbnail.hpp"
#include "views/units/ui_object_common_servant_icon.hpp"
#include <algorithm>

COMPONENT(UICommonObject_UnitGetPlanCell)
COMPONENT(UIPageCommon_UnitGetPlan)

using Cell = UICommonObject_UnitGetPlanCell;
using Page = UIPageCommon_UnitGetPlan;
using Thumbnail = UICommonObject_PlaneThumbnail;

static constexpr Vec3 FILTER_THUMB_BASE_SCALE{0.5f, 0.5f, 1}, FILTER_THUMB_SELECTED_SCALE{0.6f, 0.6f, 1};

static void clear(Object& holder) {
    while (!holder.children().empty()) holder.children().back()->destroy();
}

void Cell::describe(Describe<Cell> d) {
    d.field("_background", &Cell::_background)
        .field("_dateLabel", &Cell::_dateLabel)
        .field("_infoLabel", &Cell::_infoLabel);
}

void Cell::SetValue(int day, const std::string& text) {
    _dateLabel->setText(day < 1 ? WORD_LIST::UNITI_GET_PLAN_UI_DATE_NOW
                                : formatText(WORD_LIST::UNITI_GET_PLAN_UI_DATE_AFTER, day));
    _infoLabel->setText("[2d1905]" + text + "[-]");
    _background->setSize({_background->size().x, _background->size().y + _infoLabel->printedSize().y});
}

void Page::describe(Describe<Page> d) {
    d.field("_planView", &Page::_planView)
        .field("_lockListView", &Page::_lockListView)
        .field("_noDataView", &Page::_noDataView)
        .field("_loadingView", &Page::_loadingView)
        .field("_planTab", &Page::_planTab)
        .field("_lockListTab", &Page::_lockListTab)
        .field("_scrollView", &Page::_scrollView)
        .field("_table", &Page::_table)
        .field("_filterGrid", &Page::_filterGrid)
        .field("_filterRule", &Page::_filterRule)
        .field("btShowAll", &Page::btShowAll)
        .field("btAllClear", &Page::btAllClear)
        .field("_lockList", &Page::_lockList)
        .field("_lockCountLabel", &Page::_lockCountLabel);
}

Routine Page::UIInit() {
    Loader().Request(Cell::RES_ID);
    Loader().Request(Thumbnail::RES_ID);
    co_await Loader().LoadWait();
    showView(true);
}

/// It loads when it has come, and again when a unit's page, opened from here, has released one.
bool Page::OnStateIdle_OtherPageOpenCheck() {
    if (!_busy && _lockCountLabel->text() != lockCountText()) _busy = run(reload());
    return UIAnimatorPageAppBase::OnStateIdle_OtherPageOpenCheck();
}

void Page::UIButtonClicked(UIButton& button) {
    if (_busy) return;
    const std::string& name = button.name();
    if (name == "btClose") Close();
    if (name == "btPlan" || name == "btLockonList") showView(name == "btPlan");
    if (name == "btShowAll") focus(0);
    if (name == "btAllClear") _busy = run(releaseAll());
    if (name == "objThumbnail")
        openServantDetail(button.object()->above<UIObjectCommon_ServantIcon>()->ServantUniq(), true);
    if (name == "btInfo")
        run(notice(this, WORD_LIST::UNITGETPLAN_UI_MAIN_TIPS_TITLE, WORD_LIST::UNITGETPLAN_UI_MAIN_TIPS_MSG));
}

void Page::PlaySE_ButtonPressed(const UIButton& button) {
    playButtonSound(button, {.main = {"btAllClear"}, .selecting = {"btLockonList", "btPlan"}, .back = {"btClose"}});
}

bool Page::openServantDetail(const Unit& unit, bool isOptionUIEnabled) {
    return UIPageCommon_ServantDetail::openServantDetail(
        *ContentRoot, unit,
        {.eventLevelup = [this] { _busy = run(reload()); }, .isOptionUIEnabled = isOptionUIEnabled});
}

void Page::showView(bool plan) {
    _planView->setActive(plan);
    _planTab->SetBool(plan);
    _lockListView->setActive(!plan);
    _lockListTab->SetBool(!plan);
}

/// He has let it go, on its own page or with all others.
static bool isReleased(const ParsedData_ServantUniq& unit) {
    return unit.ChrInfo()->OWNER_LOCK_FLG == int(LockAction::Release);
}

/// Once there is a plan, the old one stays when a new one can't be had.
Routine Page::reload() {
    using Plan = API_chara_getObtainPlan::result;
    using Locks = API_chara_getLockList::result;
    const bool isRefresh = bool(_plan);
    clear(*_table->object());
    _noDataView->setActive(false);
    _loadingView->setActive(true);
    auto server = AppWWWManager::Instance();
    if (!isRefresh) server->CallPreloadAPI<Plan>();
    const auto locks = isRefresh ? co_await refreshed<Locks>() : co_await loadResult<Locks>();
    const auto plan = !isRefresh ? co_await server->PreloadCacheOrWWWCallEnumrator<Plan>()
                      : locks    ? co_await refreshed<Plan>()
                                 : nullptr;
    if (plan) _plan = plan;

    if (locks) {
        _units = {};
        for (auto& entry : locks->lockList)
            if (entry->charaInfo) _units.add(std::make_shared<ParsedData_ServantUniq>(entry->charaInfo));
        AppGNaviStaticParam::Instance()->LockCount = int(_units.size());
    } else {
        std::erase_if(_units.items(), [](auto& unit) { return isReleased(*unit); });
    }
    _lockCountLabel->setText(lockCountText());
    _lockList->Show(_units);
    co_await _lockList->Shown();
    _loadingView->setActive(false);
    showLockList();
    makeFilters();
    const bool isStillLocked = std::ranges::count(_units, _focused, &ParsedData_ServantUniq::Code);
    focus(isStillLocked && _units.size() > 1 ? _focused : 0);
}

Routine Page::releaseAll() {
    std::vector<int> codes;
    for (auto& unit : _units) codes.push_back(unit->Code());
    if (!co_await setLock(this, codes, LockAction::Release)) co_return;
    for (auto& unit : _units) unit->ChrInfo()->OWNER_LOCK_FLG = int(LockAction::Release);
    co_await reload();
}

void Page::showLockList() {
    btAllClear->setEnabled(!_units.empty());
    for (auto* cell : _lockList->object()->all<Thumbnail>())
        cell->OnClickThumbnailObservable().subscribe(this, [this](const Unit& unit) {
            if (!_busy && openServantDetail(unit, false)) TQAudioManager::Play("RES_ID_SE_UI_Button_Main");
        });
}

void Page::makeFilters() {
    clear(*_filterGrid->object());
    _filters.clear();
    btShowAll->object()->setActive(_units.size() > 1);
    _filterRule->setActive(!_units.empty());
    const auto thumbnail = Loader().Get(Thumbnail::RES_ID);
    if (!thumbnail) return;
    for (auto& unit : _units) {
        auto* filter = CreateWork(*thumbnail, *_filterGrid->object())->get<Thumbnail>();
        filter->ThumbInfo(unit);
        filter->OnClickThumbnailObservable().subscribe(this, [this](const Unit& tapped) {
            if (_units.size() > 1) focus(tapped->Code() == _focused ? 0 : tapped->Code());
        });
        _filters.push_back(filter);
    }
    _filterGrid->reposition();
}

void Page::focus(int itemCode) {
    _focused = itemCode;
    for (auto& filter : _filters) {
        const bool isChosen = filter->ThumbInfo()->Code() == _focused;
        filter->get<UIWidget>()->setAlpha(isChosen || !_focused ? 1 : 0.5f);
        filter->object()->setScale(isChosen ? FILTER_THUMB_SELECTED_SCALE : FILTER_THUMB_BASE_SCALE);
    }
    btShowAll->setEnabled(_focused);
    buildPlan();
}

void Page::buildPlan() {
    const auto isShown = [this](int code) {
        return _focused ? code == _focused : std::ranges::count(_units, code, &ParsedData_ServantUniq::Code) > 0;
    };
    clear(*_table->object());
    if (const auto cell = Loader().Get(Cell::RES_ID); cell && _plan)
        for (auto& [day, text] : planByDay(*_plan, isShown))
            CreateWork(*cell, *_table->object())->get<Cell>()->SetValue(day, text);
    _noDataView->setActive(_table->object()->children().empty());
    _table->reposition();
    _scrollView->resetPosition();
}
