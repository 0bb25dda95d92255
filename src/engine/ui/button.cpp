#include "engine/ui/button.hpp"

namespace engine {

COMPONENT(UIButton)

void UIButton::describe(Describe<UIButton> d) {
    d.field("size", &UIButton::size).field("operation", &UIButton::operation);
}
void UIButton::press(bool on) {
    if (on == down) return;
    down = on;
    for (auto& o : object()->children()) {
        Vec3 p = o->position();
        o->setPosition({p.x, p.y + (on ? -5 : 5), p.z});
    }
    if (!on) clicked.next(this);
}

} // namespace engine
