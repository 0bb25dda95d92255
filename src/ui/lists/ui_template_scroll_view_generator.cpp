#include "ui/lists/ui_template_scroll_view_generator.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/scroll_bar.hpp"
#include "engine/ui/scroll_view.hpp"
#include "engine/ui/touch_area.hpp"
#include <algorithm>
#include <cmath>

using namespace engine;

COMPONENT(UITemplate_ScrollViewGenerator)

void UITemplate_ScrollViewGenerator::describe(Describe<UITemplate_ScrollViewGenerator> d) {
    using T = UITemplate_ScrollViewGenerator;
    d.field("_parentPanel", &T::_parentPanel)
        .field("_panelDepthOffset", &T::_panelDepthOffset)
        .field("_clipMode", &T::_clipMode)
        .field("_clipSoftness", &T::_clipSoftness)
        .field("_arrangement", &T::_arrangement)
        .field("_cellSize", &T::_cellSize)
        .field("_mainPivot", &T::_mainPivot)
        .field("_subPivot", &T::_subPivot)
        .field("_colmnLimit", &T::_colmnLimit)
        .field("_cancelDragIfFits", &T::_cancelDragIfFits)
        .field("_scrollBarWidth", &T::_scrollBarWidth)
        .field("_momentumAmount", &T::_momentumAmount)
        .field("isSliderBar", &T::isSliderBar)
        .field("_scrollBarPositionOffset", &T::_scrollBarPositionOffset);
}

void UITemplate_ScrollViewGenerator::SetUp(const Template& cell, ScrollItems items, const SpritePair* fore,
                                           const SpritePair* back, const SpritePair* thumb) {
    if (!_rootWidget) _rootWidget = get<UIWidget>();
    if (!_parentPanel) _parentPanel = object()->above<UIPanel>();
    _scrollCellGenerator.reset();
    for (auto& old : {_dragPanel_Object, _scrollPanel_Object, _scrollBar_Object})
        if (old) old->destroy();

    Vec2 size = _rootWidget->size();
    const int columns = std::max(_colmnLimit, 1);
    _dragPanel_Object = &makeDragArea(*_rootWidget, makeScrollPanel(size, columns));
    if (fore || back || thumb) makeBar(size, fore, back, thumb);
    ResetPosition();

    float length = _arrangement == Arrangement::Vertical ? size.y : size.x;
    int cells = columns * (int(std::ceil(length / ColmnCellSize())) + 1);
    _scrollCellGenerator = std::make_shared<::ScrollCellGenerator>(
        cells, cell.root(), std::move(items), *_scrollPanel_Object,
        ::ScrollCellGenerator::Layout{_arrangement, _mainPivot, _subPivot, _cellSize, columns});
}

UIScrollView& UITemplate_ScrollViewGenerator::makeScrollPanel(Vec2 size, int columns) {
    auto& view = makeScrollView(*_rootWidget, _parentPanel->depth() + int(_panelDepthOffset), _clipMode, _clipSoftness);
    _scrollPanel_Object = view.object();
    const bool vertical = _arrangement == Arrangement::Vertical;
    view.setAxes(vertical ? UIScrollView::Axes::Vertical : UIScrollView::Axes::Horizontal);
    view.setDragsAlways(!_cancelDragIfFits);
    view.setMomentum(float(_momentumAmount));
    // The first cell stands a softness inside the edge from which the list grows.
    const float edge = _mainPivot == Pivot::RightOrTop ? 1 : -1, across = float(columns - 1) / 2;
    view.setContentPivot({(1 + edge) / 2, (1 + edge) / 2});
    view.moveBy(vertical ? Vec2{-_cellSize.x * across, edge * ((size.y - _cellSize.y) / 2 - _clipSoftness.y)}
                         : Vec2{edge * ((size.x - _cellSize.x) / 2 - _clipSoftness.x), -_cellSize.y * across});
    return view;
}

void UITemplate_ScrollViewGenerator::makeBar(Vec2 size, const SpritePair* fore, const SpritePair* back,
                                             const SpritePair* thumb) {
    _scrollBar_Object = &makeBarPlace(*_rootWidget, _scrollBarPositionOffset);
    UISlider* bar = isSliderBar ? _scrollBar_Object->add<UISlider>() : _scrollBar_Object->add<UIScrollBar>();
    const float shorter = isSliderBar ? 20 : 0, height = size.y - shorter;
    auto part = [&](const char* name, const SpritePair* picture, int above) {
        auto sprite = _scrollBar_Object->create(name)->add<UISprite>();
        if (picture) picture->SetSprite(*sprite);
        sprite->setDepth(_rootWidget->depth() + above);
        if (above < 3) sprite->setSize({float(_scrollBarWidth), height});
        return sprite;
    };
    UISprite *foreground = part("Fore", fore, 2), *background = part("Back", back, 1), *knob = part("Thumb", thumb, 3);
    _scrollBar_Object->getOrAdd<UITouchArea>()->setSize(
        {std::max(float(_scrollBarWidth), knob->size().x), height - shorter});
    bar->setFill(Fill::Down);
    bar->setParts(foreground, background, knob);
    _scrollPanel_Object->get<UIScrollView>()->setBars(bar);
}

void UITemplate_ScrollViewGenerator::ResetPosition() {
    if (_scrollPanel_Object) _scrollPanel_Object->get<UIScrollView>()->resetPosition();
}
