#include "ui/ui_template_scroll_view_generator.hpp"
#include "engine/ui/drag_scroll_view.hpp"
#include "engine/ui/panel.hpp"
#include "engine/ui/scroll_bar.hpp"
#include "engine/ui/touch_area.hpp"
#include <cmath>

using namespace engine;

COMPONENT(UITemplate_ScrollViewGenerator)

void UITemplate_ScrollViewGenerator::describe(Describe<UITemplate_ScrollViewGenerator> d) {
    using T = UITemplate_ScrollViewGenerator;
    d.field("_parentPanel", &T::_parentPanel).field("_panelDepthOffset", &T::_panelDepthOffset);
    d.field("_clipMode", &T::_clipMode).field("_clipSoftness", &T::_clipSoftness);
    d.field("_arrangement", &T::_arrangement).field("_cellSize", &T::_cellSize);
    d.field("_mainPivot", &T::_mainPivot).field("_subPivot", &T::_subPivot).field("_colmnLimit", &T::_colmnLimit);
    d.field("_cancelDragIfFits", &T::_cancelDragIfFits).field("_scrollBarWidth", &T::_scrollBarWidth);
    d.field("_momentumAmount", &T::_momentumAmount).field("isSliderBar", &T::isSliderBar);
    d.field("_scrollBarPositionOffset", &T::_scrollBarPositionOffset);
}

void UITemplate_ScrollViewGenerator::SetUp(const Template& cell, ScrollItems items, const SpritePair* fore,
                                           const SpritePair* back, const SpritePair* thumb) {
    if (!_rootWidget) _rootWidget = get<UIWidget>();
    if (!_parentPanel) _parentPanel = object()->above<UIPanel>();
    _scrollCellGenerator.reset();
    for (auto& old : {_dragPanel_Object, _scrollPanel_Object, _scrollBar_Object})
        if (old) old->destroy();

    Vec2 size = _rootWidget->size();
    makeScrollPanel(size);
    makeDragArea(size);
    if (fore || back || thumb) makeBar(size, fore, back, thumb);
    ResetPosition();

    float length = _arrangement == Arrangement::Vertical ? size.y : size.x;
    int cells = _colmnLimit * (int(std::ceil(length / ColmnCellSize())) + 1);
    _scrollCellGenerator = std::make_unique<::ScrollCellGenerator>(
        cells, cell.root(), std::move(items), *_scrollPanel_Object,
        ::ScrollCellGenerator::Layout{_arrangement, _mainPivot, _subPivot, _cellSize, _colmnLimit});
}

void UITemplate_ScrollViewGenerator::makeScrollPanel(Vec2 size) {
    auto panel = object()->create("ScrollView")->add<UIPanel>();
    auto view = panel->object()->add<UIScrollView>();
    _scrollPanel_Object = panel->object();
    panel->setDepth(_parentPanel->depth() + int(_panelDepthOffset));
    bool vertical = _arrangement == Arrangement::Vertical, clips = _clipMode == ClipMode::SoftClip;
    if (clips) panel->setSoftness(_clipSoftness);
    view->setAxes(vertical ? UIScrollView::Axes::Vertical : UIScrollView::Axes::Horizontal);
    view->setDragsAlways(!_cancelDragIfFits);
    view->setMomentum(float(_momentumAmount));
    view->setViewSize(size);
    // The first cell stands a softness inside the edge; the clip stays over the widget.
    float across = float(_colmnLimit - 1) / 2;
    Vec2 first = vertical ? Vec2{-_cellSize.x * across, (size.y - _cellSize.y) / 2 - _clipSoftness.y}
                          : Vec2{(size.x - _cellSize.x) / 2 - _clipSoftness.x, -_cellSize.y * across};
    panel->object()->setPosition({first.x, first.y, 0});
    panel->setClip(clips ? size : Vec2{}, {-first.x, -first.y});
}

void UITemplate_ScrollViewGenerator::makeDragArea(Vec2 size) {
    auto area = object()->create("DragScrollView")->add<UIWidget>();
    area->setSize(size), area->setDepth(_rootWidget->depth() + 1);
    area->object()->add<UIDragScrollView>()->setView(_scrollPanel_Object->get<UIScrollView>());
    _dragPanel_Object = area->object();
}

void UITemplate_ScrollViewGenerator::makeBar(Vec2 size, const SpritePair* fore, const SpritePair* back,
                                             const SpritePair* thumb) {
    _scrollBar_Object = object()->create("ScrollBar");
    _scrollBar_Object->setPosition(
        {float(int(size.x) / 2) + _scrollBarPositionOffset.x, _scrollBarPositionOffset.y, 0});
    UISlider* bar = isSliderBar ? _scrollBar_Object->add<UISlider>() : _scrollBar_Object->add<UIScrollBar>();
    float height = size.y - (isSliderBar ? 20 : 0);
    auto part = [&](const char* name, const SpritePair* picture, int above) {
        auto sprite = _scrollBar_Object->create(name)->add<UISprite>();
        if (picture) picture->SetSprite(*sprite);
        sprite->setDepth(_rootWidget->depth() + above);
        if (above < 3) sprite->setSize({float(_scrollBarWidth), height});
        return sprite;
    };
    UISprite *foreground = part("Fore", fore, 2), *background = part("Back", back, 1), *knob = part("Thumb", thumb, 3);
    _scrollBar_Object->get<UITouchArea>()->setSize({std::max(float(_scrollBarWidth), knob->size().x), height});
    bar->setFill(Fill::Down);
    bar->setParts(foreground, background, knob);
    _scrollPanel_Object->get<UIScrollView>()->setBars(bar);
}

void UITemplate_ScrollViewGenerator::ResetPosition() {
    if (_scrollPanel_Object) _scrollPanel_Object->get<UIScrollView>()->resetPosition();
}
