/*
 * Orders how a page comes and goes: the strip shows before its cards fly in, and on closing the
 * cards leave first, then the strip, then the menu's cell.
 */
#include "views/menu/ui_page_strip_base.hpp"
#include "resources/tweens/tweener.hpp"

Routine UIPageStripBase::openMenuCell(Handle<UIObject_MyPageMenuView> menu,
                                      UIObject_MyPageMenuView::MENU_CELL_TYPE type) {
    // Without a menu `_menu` is left alone, so a page that has stored none skips the wait in
    // `CloseUI()`.
    if (!menu) co_return;
    _menu = menu;
    menu->OpenCell(type);
    co_await menu->OnOpenCellObservable().first();
}

Routine UIPageStripBase::ShowUI() {
    get<Tweener>()->Play("Show");
    co_await nextFrame(); // the strip has come to its place
    co_await cardsFlyIn();
}

Routine UIPageStripBase::CloseUI() {
    co_await cardsFlyOut();
    co_await get<Tweener>()->PlayAndEndWait("Hide");
    // Copied beforehand, since `releaseMenuCell()` empties `_menu`.
    if (const auto menu = _menu; releaseMenuCell()) co_await menu->OnCloseCellObservable().first();
}

bool UIPageStripBase::releaseMenuCell() {
    const auto menu = std::exchange(_menu, {});
    if (!menu || !menu->IsOpen()) return false;
    menu->CloseOpenningCell();
    return true;
}
