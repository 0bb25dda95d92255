/*
 * Remembers the menu while a cell is open for a page, and forgets it on the first release, so that
 * closing twice does no harm.
 */
#include "views/menu/opened_menu_cell.hpp"

Routine OpenedMenuCell::Open(Handle<UIObject_MyPageMenuView> menu, UIObject_MyPageMenuView::MENU_CELL_TYPE type) {
    if (!menu) co_return;
    _menu = menu;
    menu->OpenCell(type);
    co_await menu->OnOpenCellObservable().first();
}

Routine OpenedMenuCell::Close() {
    // The handle is copied first because `Release()` empties the member, and the wait still needs
    // the menu.
    if (const auto menu = _menu; Release()) co_await menu->OnCloseCellObservable().first();
}

bool OpenedMenuCell::Release() {
    const auto menu = std::exchange(_menu, {});
    if (!menu || !menu->IsOpen()) return false;
    menu->CloseOpenningCell();
    return true;
}
