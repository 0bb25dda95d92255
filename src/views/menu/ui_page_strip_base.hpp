#pragma once
#include "ui/ui_page_app_base.hpp"
#include "views/menu/ui_object_my_page_menu_view.hpp"

/// A page that is a strip of cards. Stacked on the home page, it opens out of a cell of the menu, and closes into it.
/// On a screen of its own it has no menu.
class UIPageStripBase : public UIPageAppBase {
protected:
    /// Run it while the cards are fetched, and await it at the end of `UIInit`. Without a menu it ends at once.
    Routine openMenuCell(Handle<UIObject_MyPageMenuView>, UIObject_MyPageMenuView::MENU_CELL_TYPE);

    bool leadsOn() const override { return true; }
    virtual Routine cardsFlyIn() = 0;
    virtual Routine cardsFlyOut() = 0;

private:
    Routine ShowUI() final;
    Routine CloseUI() final;
    void UIOnDelete() final { releaseMenuCell(); }

    /// Lets the cell close by itself. False when none was open.
    bool releaseMenuCell();

    Handle<UIObject_MyPageMenuView> _menu;
};
