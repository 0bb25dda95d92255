/*
 * Fills a list as soon as its cell's template is there. `Show` and `Update` both go through `put`,
 * which builds at once if the wanted template is loaded and otherwise loads it first. Meanwhile
 * `_waits` is set, and `Shown` waits for it to clear. `build` sets up the list, its empty text and
 * its bar, then restores the scrolled place if asked to.
 */
#include "ui/lists/ui_list_view.hpp"
#include "core/tq_debug.hpp"
#include "engine/draw/assets.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/scroll_view.hpp"
#include "pages/tq_ui_content_base.hpp"
#include "resources/loading/tq_resource_manager.hpp"
#include <algorithm>

COMPONENT(UIListView)

void UIListView::describe(Describe<UIListView> d) {
    d.base<UITemplate_ScrollViewGenerator>()
        .field("_cellResID", &UIListView::_cellResID)
        .field("_emptyLabel", &UIListView::_emptyLabel)
        .field("_barColor", &UIListView::_barColor);
}

void UIListView::put(ScrollItems items, bool stays) {
    // Ends an earlier load, whose older items would otherwise appear over the newer ones.
    _loading.end();
    _waits = _loadedResID != _cellResID;
    if (_waits)
        _loading.run(loadAndShow(std::move(items), stays));
    else
        build(std::move(items), stays);
}

Routine UIListView::loadAndShow(ScrollItems items, bool stays) {
    // A copy, because `SetCell` may name another cell during the load; `_loadedResID` must tell
    // what was really loaded.
    const std::string resID = _cellResID;
    try {
        _cell = *co_await TQResourceManager::LoadResourceAsObservable<engine::Template>(resID);
        _loadedResID = resID;
        build(std::move(items), stays);
    } catch (const std::exception& error) {
        TQDebug::LogError(error.what(), resID);
    }
    // Cleared after a failure too, or `Shown` would wait for ever. `_loadedResID` is then
    // unchanged, so the next `put` tries again.
    _waits = false;
}

void UIListView::build(ScrollItems items, bool stays) {
    std::optional<Vec3> place;
    // Must be read before `SetUp` and `resetPosition`, after which the old place is lost.
    if (stays && ScrollViewObject()) place = ScrollViewObject()->position();
    if (_emptyLabel) _emptyLabel->object()->setActive(items.size() == 0);
    _changed = frames().unscaledTime;

    const SpritePair thumb{engine::assets::atlas("CommonUIAtlas"), "scroll-bar"};
    SetUp(*_cell, std::move(items), &thumb);
    object()->find("ScrollBar")->find("Fore")->get<UISprite>()->setColor(_barColor);

    auto view = ScrollViewObject()->get<UIScrollView>();
    view->resetPosition();
    if (place) view->startAt(place->xy());
    // A page that still prepares itself takes its buttons when it has done so.
    if (auto page = object()->above<TQUIContentBase>(); page && page->IsInitComplete()) page->updateButtonDelegate();
}

void UIListView::Refresh() {
    if (!ScrollCellGenerator()) return;
    // Giving each cell its own item again makes it write itself anew, without moving anything.
    for (auto cell : ScrollCellGenerator()->CellList()) cell->SetValue(cell->GetValue());
}

void UIListView::ScrollTo(int row) {
    auto view = ScrollViewObject()->get<UIScrollView>();
    view->resetPosition();
    // Counted from the reset position: row 3 of cells 184 high moves the view up by 552.
    view->startAt(ScrollViewObject()->position().xy() + Vec2{0, CellSize().y * float(row)});
}

void UIListView::SetEmptyText(std::string text) { _emptyLabel->setText(std::move(text)); }

double UIListView::readFrom() const {
    const auto page = object()->above<TQUIContentBase>();
    const double from = page ? page->readFrom() : 0;
    // The later of the two times counts: a page read from 10 with rows from 12 gives 12. A 0 from
    // the page, or no page, stays 0.
    return from ? std::max(from, _changed) : 0;
}

Routine UIListView::Shown() const {
    co_await until([this] { return !_waits; });
}
