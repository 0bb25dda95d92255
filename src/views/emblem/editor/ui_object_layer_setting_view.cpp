/*
 * Lists the draft's layers by name and lets the player reorder them by dragging. SetUp ties each
 * cell to the layer of the same index and listens for its presses and drops. A press shows the
 * carried cell, a release hides it, and a drop swaps two layers in the draft, whose Changed() then
 * has the names drawn again.
 */
#include "views/emblem/editor/ui_object_layer_setting_view.hpp"
#include "engine/ui/event_listener.hpp"
#include "engine/ui/label.hpp"
#include "engine/ui/pointer.hpp"

COMPONENT(UIObject_LayerCell)
COMPONENT(UIObject_SwipeLayerCell)
COMPONENT(UIObject_LayerSettingView)

using View = UIObject_LayerSettingView;

void UIObject_LayerCell::describe(Describe<UIObject_LayerCell> d) {
    d.field("_nameLabel", &UIObject_LayerCell::_nameLabel).field("_settingObject", &UIObject_LayerCell::_settingObject);
}

void UIObject_LayerCell::Show(const EmblemParts* part) {
    _settingObject->setActive(part);
    _nameLabel->setText(part ? part->PartsName : "");
}

void UIObject_SwipeLayerCell::describe(Describe<UIObject_SwipeLayerCell> d) {
    d.field("_nameLabel", &UIObject_SwipeLayerCell::_nameLabel);
}

void UIObject_SwipeLayerCell::Carry(const EmblemParts* part) {
    object()->setActive(part);
    if (!part) return;
    _nameLabel->setText(part->PartsName);
    // Puts it under the finger at once, so that it doesn't show at its former place until the next
    // update.
    onUpdate();
}

void UIObject_SwipeLayerCell::onUpdate() {
    const Vec2 finger = Pointer::of(*this).position();
    object()->setWorldPosition({finger.x, finger.y, 0});
}

void View::describe(Describe<View> d) {
    d.field("_layerCells", &View::_layerCells).field("_swipeCell", &View::_swipeCell);
}

void View::SetUp(Ref<EmblemDraft> draft) {
    _draft = std::move(draft);
    _draft->Changed().subscribe(this, [this] { redraw(); });
    redraw();
    for (std::size_t layer = 0; layer < _layerCells.size(); ++layer) {
        auto* touches = _layerCells[layer]->object()->getOrAdd<UIEventListener>();
        touches->press.subscribe(this, [this, layer](bool down) {
            _swipeCell->Carry(down ? _draft->EditLayerInfoList().at(layer).get() : nullptr);
        });
        touches->drop.subscribe(this, [this, layer](Handle<Object> dragged) { drop(*dragged, layer); });
    }
}

void View::redraw() {
    // There may be no more cells than the draft has layers, as at() throws beyond the sixth.
    for (std::size_t layer = 0; layer < _layerCells.size(); ++layer)
        _layerCells[layer]->Show(_draft->EditLayerInfoList().at(layer).get());
}

void View::drop(const Object& dragged, std::size_t onto) {
    // An object that is no layer cell, or the cell of an empty layer, moves nothing; an empty
    // layer can still be the target. Dragging cell 0 onto cell 2 exchanges these two and leaves 1
    // alone.
    for (std::size_t from = 0; from < _layerCells.size(); ++from)
        if (_layerCells[from]->object() == &dragged && _draft->EditLayerInfoList()[from]) _draft->Swap(from, onto);
}
