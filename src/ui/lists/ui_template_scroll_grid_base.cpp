/*
 * Builds a scrolling grid in code: a view with its drag area, a grid below it, a bar, and then the
 * cells. `Setup` keeps the view and the grid in members, which `makeBar` and `ResetPosition` rely
 * on, so it has to run before either has an effect. `ResetPosition` brings the list back to its
 * beginning, or centres it anew.
 */
#include "ui/lists/ui_template_scroll_grid_base.hpp"
#include "engine/ui/center_on_child.hpp"
#include "engine/ui/grid.hpp"
#include "engine/ui/scroll_bar.hpp"
#include "engine/ui/sprite.hpp"

COMPONENT(UITemplate_ScrollGridBase)

void UITemplate_ScrollGridBase::describe(Describe<UITemplate_ScrollGridBase> d) {
    using T = UITemplate_ScrollGridBase;
    d.field("_panelDepth", &T::_panelDepth)
        .field("_clipMode", &T::_clipMode)
        .field("_movement", &T::_movement)
        .field("_scrollPivot", &T::_scrollPivot)
        .field("_gridPivot", &T::_gridPivot)
        .field("_gridSize", &T::_gridSize)
        .field("_gridColmnLimit", &T::_gridColmnLimit)
        .field("_isCenterOn", &T::_isCenterOn)
        .field("_centerOn_NextPageThreshold", &T::_centerOn_NextPageThreshold);
}

std::vector<Handle<Object>> UITemplate_ScrollGridBase::Setup(const engine::Template& cell, int count) {
    UIWidget& root = *Handle(get<UIWidget>());
    UIScrollView& view = makeScrollView(root, _panelDepth, _clipMode);
    view.setAxes(_movement);
    view.setContentPivot(_scrollPivot);
    // Kept before `makeBar`, which attaches the bar to it.
    _scrollPanel_scrollView = &view;
    makeDragArea(root, view);

    Object& grid = *view.object()->create("GridRoot");
    _gridPanel_grid = grid.add<UIGrid>();
    _gridPanel_grid->setCell(_gridSize);
    _gridPanel_grid->setPerLine(_gridColmnLimit);
    _gridPanel_grid->setPivot(_gridPivot);
    if (_isCenterOn) {
        _centerOnChild = grid.add<UICenterOnChild>();
        _centerOnChild->setNextPageThreshold(float(_centerOn_NextPageThreshold));
    }
    makeBar(root);

    std::vector<Handle<Object>> cells;
    for (int i = 0; i < count; ++i) cells.push_back(CreateWork(cell, grid));
    // Only now are there cells for the grid to arrange and the view to go back to.
    ResetPosition();
    return cells;
}

/// Its sprites have no pictures: a page that wants it seen gives them some.
void UITemplate_ScrollGridBase::makeBar(UIWidget& root) {
    Object& place = makeBarPlace(root);
    auto bar = place.add<UIScrollBar>();
    auto thumb = place.create("Thumb")->add<UISprite>(), back = place.create("Back")->add<UISprite>();
    back->setSize({0, root.size().y});
    // Lifts the thumb above the back, which lies on the same spot.
    thumb->setDepth(1);
    bar->setFill(engine::Fill::Down);
    bar->setParts(nullptr, back, thumb);
    _scrollPanel_scrollView->setBars(bar);
}

void UITemplate_ScrollGridBase::ResetPosition() {
    // Before `Setup` there is neither view nor grid.
    if (!_scrollPanel_scrollView) return;
    // The cells are arranged first, so that the reset works with their final places.
    _gridPanel_grid->reposition();
    _scrollPanel_scrollView->setBounded(true); // a list that centres has no ends, and so no beginning
    _scrollPanel_scrollView->resetPosition();
    if (!_centerOnChild) return;
    // Bounds are lifted again for a centring list, so that its first and last cells can reach the
    // middle too.
    _scrollPanel_scrollView->setBounded(false);
    _centerOnChild->recenter(true);
}
