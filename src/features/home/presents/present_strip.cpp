/*
 * Lays out a present's goods in a row and moves the row by whole cells. Show builds the cells and
 * notes where the view starts; positions are then measured from that start, so passed, glideBy and
 * showArrows make sense after it. The arrows follow the view's moved signal, which covers dragging
 * as well as gliding.
 */
#include "features/home/presents/present_strip.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/scroll_view.hpp"
#include "views/goods/ui_object_mypage_present_cell.hpp"
#include <algorithm>
#include <cmath>

COMPONENT(PresentStrip)

void PresentStrip::describe(Describe<PresentStrip> d) {
    d.field("_view", &PresentStrip::_view)
        .field("_gridRoot", &PresentStrip::_gridRoot)
        .field("_btnLeft", &PresentStrip::_btnLeft)
        .field("_btnRight", &PresentStrip::_btnRight);
}

void PresentStrip::onCreate() {
    _view->moved.subscribe(this, [this] { showArrows(); });
}

void PresentStrip::Show(const engine::Template& cell, const List<API_user_mainPage::presentItemInfo>& goods,
                        bool onDark) {
    constexpr int seen = 3;
    for (auto* old : _gridRoot->items()) old->destroy();
    for (auto& good : goods) {
        auto* made = CreateWork(cell, *_gridRoot->object())->get<UIObject_MypagePresentCell>();
        made->SetCellInfo(*good);
        if (onDark) made->SetOnDark();
    }
    _gridRoot->reposition();

    _hidden = std::max(int(goods.size()) - seen, 0);
    // A row that overflows begins at the left edge; a row that fits is centred.
    _view->setContentPivot({_hidden ? 0 : 0.5f, 0.5f});
    _view->resetPosition();
    // Has to be read after the reset and before showArrows, which counts from it.
    _start = _view->object()->position().xy();
    showArrows();
}

int PresentStrip::passed() const {
    // The view moves left as he goes on. With cells 100 wide, a view 180 left of its start gives
    // 1.8, so 2 are passed.
    return int(std::round((_start.x - _view->object()->position().x) / _gridRoot->cell().x));
}

void PresentStrip::glideBy(int goods) {
    // Counts from _start, not from where the view is, so a half-dragged row lands on a cell's
    // edge. With 5 goods 2 are hidden: from 2, one more step is held at 2.
    _view->glideTo(_start - Vec2{std::clamp(passed() + goods, 0, _hidden) * _gridRoot->cell().x, 0});
}

void PresentStrip::showArrows() {
    _btnLeft->setActive(_hidden > 0 && passed() > 0);
    _btnRight->setActive(_hidden > 0 && passed() < _hidden);
}
