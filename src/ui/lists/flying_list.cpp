/*
 * Fills a scrolling list and flies its cells in and out. `SetUp` comes first: it has the cells
 * made, scrolls to the first item and makes the cells transparent. `Open` and `Close` share `fly`,
 * which locks the scroll view and lets a `ScrollCellAnimator` start `flyIn` or `flyOut` for one
 * cell after another. `_items` and `_beginning`, kept by `SetUp`, are what `CellList` and
 * `Progress` reckon with.
 */
#include "ui/lists/flying_list.hpp"
#include "engine/play/tween.hpp"
#include "engine/ui/scroll_view.hpp"
#include "resources/audio/tq_audio_manager.hpp"
#include "ui/lists/scroll_cell_animator.hpp"
#include "ui/lists/ui_template_scroll_view_generator.hpp"
#include <algorithm>

using engine::Ease;

COMPONENT(FlyingList)

void FlyingList::describe(Describe<FlyingList> d) {
    d.field("_list", &FlyingList::_list).field("_from", &FlyingList::_from).field("_sound", &FlyingList::_sound);
}

void FlyingList::SetUp(const engine::Template& cell, ScrollItems items, int first) {
    // Kept before `items` is moved away in the next line.
    _items = items;
    _list->SetUp(cell, std::move(items));
    auto* view = _list->ScrollViewObject()->get<UIScrollView>();
    const float way = float(first) * _list->ColmnCellSize();
    // The reset must come before `_beginning` is read, or `Progress` would measure from wherever
    // the view stood.
    view->resetPosition();
    _beginning = view->object()->position().xy();
    // Later items come into view by moving the view left or up: for `first` 3 and cells of 120 it
    // goes to x - 360 or y + 360.
    view->startAt(view->object()->position().xy() +
                  (view->axes() == UIScrollView::Axes::Horizontal ? Vec2{-way, 0} : Vec2{0, way}));
    for (auto* made : CellList()) made->GetTransform()->get<UIWidget>()->setAlpha(0);
}

// Goes by the items, since reused cells don't stand in the generator's list in the order they are
// seen in. Items without a cell at the moment are left out.
std::vector<IScrollableCell*> FlyingList::CellList() const {
    std::vector<IScrollableCell*> ordered;
    if (!_list->ScrollCellGenerator()) return ordered;
    const auto cells = _list->ScrollCellGenerator()->CellList();
    for (int i = 0; i < _items.size(); ++i)
        if (auto cell = std::ranges::find(cells, _items[i], &IScrollableCell::GetValue); cell != cells.end())
            ordered.push_back(*cell);
    return ordered;
}

float FlyingList::Progress() const {
    const Object* view = _list->ScrollViewObject();
    if (!view) return 0;
    const bool isAcross = view->get<UIScrollView>()->axes() == UIScrollView::Axes::Horizontal;
    const Vec2 moved = view->position().xy() - _beginning, window = _list->get<UIWidget>()->size();
    // What can be scrolled is the length less the window: 10 cells of 100 in a window of 400 leave
    // 600, so a move of 150 gives 0.25. A list that fits gives 0.
    const float way = float(_items.size()) * _list->ColmnCellSize() - (isAcross ? window.x : window.y);
    return way > 0 ? std::clamp((isAcross ? -moved.x : moved.y) / way, 0.f, 1.f) : 0;
}

Routine FlyingList::Open() { return fly(true); }
Routine FlyingList::Close() { return fly(false); }

Routine FlyingList::fly(bool in) {
    if (!_list->ScrollViewObject()) co_return;
    const Handle view = _list->ScrollViewObject()->get<UIScrollView>();
    view->setEnabled(false);
    // A cell's rank among those shown is its key. Closing negates it, so that the last cell goes
    // first.
    const auto place = [cells = CellList()](IScrollableCell& cell) {
        return float(std::ranges::find(cells, &cell) - cells.begin());
    };
    const auto flight = [this](Routine (FlyingList::*fly)(Handle<Object>)) {
        return [=, this](IScrollableCell& cell) {
            return engine::stream<engine::Unit>([=, this, object = Handle(cell.GetTransform())](
                                                    engine::Out<engine::Unit>) { return (this->*fly)(object); });
        };
    };
    ScrollCellAnimator cells(
        _list->ScrollCellGenerator(), {}, place, [=](auto& cell) { return -place(cell); }, flight(&FlyingList::flyIn),
        flight(&FlyingList::flyOut), {}, {}, 0.05f);
    in ? cells.Open() : cells.Close();
    // Opening ends in `IDLE`. Closing never gets there: the animator lets go of its generator
    // instead, which the second condition catches.
    co_await until([&] { return cells.State() == ScrollCellAnimator::STATE::IDLE || !cells.Generator(); });
    // The view may have gone during the wait. After closing it stays locked.
    if (view) view->setEnabled(in);
}

Routine FlyingList::flyIn(Handle<Object> cell) {
    const Vec3 place = cell->position();
    if (!_sound.empty()) TQAudioManager::Play(_sound);
    cell->setPosition(place + Vec3{_from.x, _from.y, 0});
    Tween::begin(cell.get(), "position", 0.5f, place, Ease::OutQuart);
    // The fade starts 0.1 s after the flight and takes 0.4 s, so both end at 0.5 s and waiting for
    // the fade is enough.
    co_await seconds(0.1);
    if (!cell) co_return;
    co_await Tween::begin(cell.get(), "alpha", 0.4f, 1.f, Ease::OutQuart)->finished.first();
}

Routine FlyingList::flyOut(Handle<Object> cell) {
    // The fade is the shorter of the two, so the cell is invisible before it stops; the routine
    // waits for the longer move.
    Tween::begin(cell.get(), "alpha", 0.13f, 0.f, Ease::InQuart);
    const Vec3 away = cell->position() + Vec3{_from.x, _from.y, 0};
    co_await Tween::begin(cell.get(), "position", 0.17f, away, Ease::InQuart)->finished.first();
}
