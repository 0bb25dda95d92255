// Nothing uses it yet.
#pragma once
#include "core/game.hpp"
#include "engine/ui/panel.hpp"

// Keep what a template brings along, such as sparks or a small stage, at its place in the order of drawing. Each takes
// what is on its own object, or with `_checkChield` all that is active below it.

/// Keeps panels `_offsetParam` above another: the nearest above its object, unless one is named.
class TQUtil_SetRenderQueueByWidgetPanel : public Component {
public:
    static void describe(Describe<TQUtil_SetRenderQueueByWidgetPanel>);
    void onStart() override;
    void onUpdate() override;

private:
    Handle<engine::UIPanel> _targetPanel;
    int _offsetParam = 0;
    bool _checkChield = false;
    std::vector<Handle<engine::UIPanel>> _rendererList;
};

/// Keeps widgets `_offsetParam` above another.
class TQUtil_SetRenderQueueByWidgetWidget : public Component {
public:
    static void describe(Describe<TQUtil_SetRenderQueueByWidgetWidget>);
    void onStart() override;
    void onUpdate() override;

private:
    Handle<engine::UIWidget> _targetWidget;
    int _offsetParam = 0;
    bool _checkChield = false;
    std::vector<Handle<engine::UIWidget>> _rendererList;
};

/// Puts widgets at `OrderInLayer`, once. A layer is a widget above them in the tree, from whose depth that counts; one
/// that isn't there, as "Default", counts from 0.
class TQUtil_SetSortingLayer : public Component {
public:
    static void describe(Describe<TQUtil_SetSortingLayer>);
    void onStart() override;

private:
    std::string layerName = "Default";
    int OrderInLayer = 0;
    bool _checkChield = false;
};
