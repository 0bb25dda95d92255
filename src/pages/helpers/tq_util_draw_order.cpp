/*
 * Sets the depths of panels and widgets in relation to something else in the tree. The first two
 * components gather their list once, in onStart, and write the target's depth plus _offsetParam at
 * each update, so they follow a target whose depth changes. The third writes once and keeps no
 * list. What is put below the object after the start isn't taken in.
 */
#include "pages/helpers/tq_util_draw_order.hpp"

COMPONENT(TQUtil_SetRenderQueueByWidgetPanel)
COMPONENT(TQUtil_SetRenderQueueByWidgetWidget)
COMPONENT(TQUtil_SetSortingLayer)

namespace {

using ByPanel = TQUtil_SetRenderQueueByWidgetPanel;
using ByWidget = TQUtil_SetRenderQueueByWidgetWidget;
using InLayer = TQUtil_SetSortingLayer;
using engine::UIPanel;
using engine::UIWidget;

// What is on the object itself is taken even while it is inactive; anything below must be active
// at this moment.
template <class T> std::vector<Handle<T>> collect(const Object& object, bool withChildren) {
    std::vector<Handle<T>> found;
    for (T* one : object.all<T>())
        if (one->object() == &object || (withChildren && one->object()->activeInTree())) found.emplace_back(one);
    return found;
}

// All get the same depth, so differences among them are lost. An empty handle is passed over.
template <class T> void setDepths(const std::vector<Handle<T>>& all, int depth) {
    for (auto& one : all)
        if (one) one->setDepth(depth);
}

} // namespace

void ByPanel::describe(Describe<ByPanel> d) {
    d.field("_targetPanel", &ByPanel::_targetPanel)
        .field("_offsetParam", &ByPanel::_offsetParam)
        .field("_checkChield", &ByPanel::_checkChield);
}

void ByPanel::onStart() {
    // The search begins at the parent, so that the object's own panel can't become its target and
    // rise by _offsetParam at each update.
    if (!_targetPanel) _targetPanel = object()->parent()->above<UIPanel>();
    _rendererList = collect<UIPanel>(*object(), _checkChield);
    if (!_targetPanel || _rendererList.empty()) destroy();
}

void ByPanel::onUpdate() {
    if (_targetPanel) setDepths(_rendererList, _targetPanel->depth() + _offsetParam);
}

void ByWidget::describe(Describe<ByWidget> d) {
    d.field("_targetWidget", &ByWidget::_targetWidget)
        .field("_offsetParam", &ByWidget::_offsetParam)
        .field("_checkChield", &ByWidget::_checkChield);
}

void ByWidget::onStart() {
    _rendererList = collect<UIWidget>(*object(), _checkChield);
    // There is no search here as there is for panels: the target must be named, or the component
    // ends.
    if (!_targetWidget || _rendererList.empty()) destroy();
}

void ByWidget::onUpdate() {
    if (_targetWidget) setDepths(_rendererList, _targetWidget->depth() + _offsetParam);
}

void InLayer::describe(Describe<InLayer> d) {
    d.field("layerName", &InLayer::layerName)
        .field("OrderInLayer", &InLayer::OrderInLayer)
        .field("_checkChield", &InLayer::_checkChield);
}

void InLayer::onStart() {
    Object* layer = object()->parent();
    while (layer && layer->name != layerName) layer = layer->parent();
    // Under a layer of depth 20 an OrderInLayer of 5 gives 25. Without the layer, or when it has
    // no widget, it gives 5.
    const UIWidget* ground = layer ? layer->get<UIWidget>() : nullptr;
    setDepths(collect<UIWidget>(*object(), _checkChield), (ground ? ground->depth() : 0) + OrderInLayer);
}
