#include "engine/ui/drag_scroll_view.hpp"
#include "engine/ui/touch_area.hpp"

namespace engine {

COMPONENT(UIDragScrollView)

void UIDragScrollView::describe(Describe<UIDragScrollView> d) { d.field("view", &UIDragScrollView::_view); }

void UIDragScrollView::onCreate() { object()->getOrAdd<UITouchArea>(); }

} // namespace engine
