#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "resources/loading/sprite_pair.hpp"
#include "ui/lists/scroll_cell_generator.hpp"
#include "ui/lists/scroll_parts.hpp"

/// Fills its widget with a list: give it a cell's template and the items.
class UITemplate_ScrollViewGenerator : public TQCustomBehaviour {
public:
    static void describe(Describe<UITemplate_ScrollViewGenerator>);

    /// Shows these items, in place of what was there. The bar needs at least one picture.
    void SetUp(const engine::Template& cell, ScrollItems items, const SpritePair* fore = nullptr,
               const SpritePair* back = nullptr, const SpritePair* thumb = nullptr);

    /// The list of the last `SetUp`.
    const std::shared_ptr<::ScrollCellGenerator>& ScrollCellGenerator() const { return _scrollCellGenerator; }
    Object* ScrollViewObject() const { return _scrollPanel_Object.get(); }
    Vec2 CellSize() const { return _cellSize; }
    /// A cell's size along the axis.
    float ColmnCellSize() const { return _arrangement == Arrangement::Vertical ? _cellSize.y : _cellSize.x; }
    void ResetPosition();

private:
    UIScrollView& makeScrollPanel(Vec2 size, int columns);
    void makeBar(Vec2 size, const SpritePair* fore, const SpritePair* back, const SpritePair* thumb);

    Handle<UIPanel> _parentPanel;
    unsigned _panelDepthOffset = 1;
    ClipMode _clipMode = ClipMode::SoftClip;
    Vec2 _clipSoftness{10, 10};
    Arrangement _arrangement = Arrangement::Vertical;
    Vec2 _cellSize{100, 100};
    Pivot _mainPivot = Pivot::RightOrTop, _subPivot = Pivot::LeftOrBottom;
    int _colmnLimit = 1;
    bool _cancelDragIfFits = true;
    int _scrollBarWidth = 4, _momentumAmount = 35;
    bool isSliderBar = false;
    Vec2 _scrollBarPositionOffset;

    std::shared_ptr<::ScrollCellGenerator> _scrollCellGenerator;
    Handle<UIWidget> _rootWidget;
    Handle<Object> _dragPanel_Object, _scrollPanel_Object, _scrollBar_Object;
};
