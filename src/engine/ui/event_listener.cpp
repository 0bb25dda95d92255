#include "engine/ui/event_listener.hpp"
#include "engine/ui/touch_area.hpp"

namespace engine {

COMPONENT(UIEventListener)

void UIEventListener::onCreate() { object()->getOrAdd<UITouchArea>(); }

bool UIEventListener::onLongPress() {
    longPress.next();
    return longPress.heard();
}

} // namespace engine
