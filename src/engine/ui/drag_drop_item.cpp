#include "engine/ui/drag_drop_item.hpp"
#include "engine/affine.hpp"
#include "engine/ui/above_all.hpp"
#include "engine/ui/pointer.hpp"
#include "engine/ui/touch_area.hpp"

namespace engine {

COMPONENT(UIDragDropItem)

void UIDragDropItem::describe(Describe<UIDragDropItem>) {}

void UIDragDropItem::onCreate() { object()->getOrAdd<UITouchArea>(); }

void UIDragDropItem::onDragStart() {
    _dragged = true, _start = object()->position();
    get<UITouchArea>()->setEnabled(false); // what lies below it is touched now
    const int depth = depthAboveAll(*object());
    object()->add<UIPanel>()->setDepth(depth);
    onDragDropStart();
}

void UIDragDropItem::onDrag(Vec2 step) {
    if (!_dragged) return;
    Affine parent = Affine::ofTree(*object()->parent());
    Vec2 way = parent.back(step) - parent.back({});
    object()->setPosition(object()->position() + Vec3{way.x, way.y, 0});
}

void UIDragDropItem::onDragEnd() {
    if (!_dragged) return;
    if (auto& pointer = Pointer::of(*this); pointer.lifted()) {
        auto below = pointer.objectsAt(pointer.position());
        onDragDropRelease(below.empty() ? nullptr : below.front());
    }
    end();
}

void UIDragDropItem::onDisable() { end(); }

void UIDragDropItem::end() {
    if (!std::exchange(_dragged, false)) return;
    if (auto panel = get<UIPanel>()) panel->destroy();
    if (auto area = get<UITouchArea>()) area->setEnabled(true);
    object()->setPosition(_start);
    onDragDropEnd();
}

} // namespace engine
