#pragma once
#include "views/menu/ui_object_my_page_menu_view.hpp"

/// For a page that may be stacked on the home page: the menu's cell that stands open for it. On a screen of its own the
/// page has no menu, and all of this ends at once.
class OpenedMenuCell {
public:
    Routine Open(Handle<UIObject_MyPageMenuView>, UIObject_MyPageMenuView::MENU_CELL_TYPE);
    Routine Close();
    /// Lets it close by itself, for a page that is deleted. False when none was open.
    bool Release();

private:
    Handle<UIObject_MyPageMenuView> _menu;
};
