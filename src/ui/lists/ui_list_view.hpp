#pragma once
#include "engine/draw/color.hpp"
#include "engine/ui/readable.hpp"
#include "ui/lists/list_cell.hpp"
#include "ui/lists/ui_template_scroll_view_generator.hpp"

/// A list that knows its cell, has a scroll bar, and says so when it is empty. In a page:
///
///     _list 16,264,608,740 cells of=UIObject_PresentCell cell=608,184 empty="届いていません"
///
/// Who taps on at one place while its rows change hasn't read what lies there now: it is as if its page had come anew.
class UIListView : public UITemplate_ScrollViewGenerator, public engine::UIReadable {
public:
    static void describe(Describe<UIListView>);

    /// Shows these items from their beginning: at once, or as soon as the cell's template is here.
    void Show(ScrollItems items) { put(std::move(items), false); }
    /// The same, but stays where the player has scrolled to: for a list that was loaded anew, or has lost an item.
    void Update(ScrollItems items) { put(std::move(items), true); }
    /// The items are the same, but something in them has changed.
    void Refresh();

    /// Begins with that row, as far as the list reaches. For one that is shown, and runs down.
    void ScrollTo(int row);

    /// Another kind of cell, from the next `Show` on.
    void SetCell(std::string resID) { _cellResID = std::move(resID); }
    void SetEmptyText(std::string text);
    /// Waits until what was given is shown. A page's `UIInit` ends with it.
    Routine Shown() const;
    double readFrom() const override;

private:
    void put(ScrollItems items, bool stays);
    Routine loadAndShow(ScrollItems items, bool stays);
    void build(ScrollItems items, bool stays);

    std::string _cellResID;
    Handle<UILabel> _emptyLabel;
    engine::Color _barColor;

    std::string _loadedResID;
    std::shared_ptr<engine::Template> _cell;
    Scope _loading{this};
    bool _waits = false;
    double _changed = 0; ///< when it got its rows, in unscaled time
};
