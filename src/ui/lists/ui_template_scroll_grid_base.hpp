#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "engine/ui/scroll_view.hpp"
#include "ui/lists/scroll_parts.hpp"

/// Fills its widget with a grid that scrolls, for a few cells that all exist at once. With `_isCenterOn` it rests with
/// one of them in the middle: the `UICenterOnChild` below it tells which.
class UITemplate_ScrollGridBase : public TQCustomBehaviour {
public:
    static void describe(Describe<UITemplate_ScrollGridBase>);

    /// Makes the grid and so many cells, and gives them in their order. Call it once.
    std::vector<Handle<Object>> Setup(const engine::Template& cell, int count);
    /// Places the cells anew, and shows the beginning.
    void ResetPosition();

private:
    void makeBar(UIWidget& root);

    int _panelDepth = 1;
    ClipMode _clipMode = ClipMode::None;
    UIScrollView::Axes _movement = UIScrollView::Axes::Vertical;
    Vec2 _scrollPivot{0.5f, 1}, _gridPivot{0.5f, 1};
    Vec2 _gridSize{100, 100};
    int _gridColmnLimit = 0; ///< 0: all in one line
    bool _isCenterOn = false;
    int _centerOn_NextPageThreshold = 0;

    Handle<UIScrollView> _scrollPanel_scrollView;
    Handle<UIGrid> _gridPanel_grid;
    Handle<UICenterOnChild> _centerOnChild;
};
