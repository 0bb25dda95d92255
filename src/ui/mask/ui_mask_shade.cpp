#include "ui/mask/ui_mask_shade.hpp"
#include "engine/ui/panel.hpp"
#include "engine/world.hpp"
#include <algorithm>

COMPONENT(UIMaskShade)

void UIMaskShade::onStart() {
    _darkness = get<engine::UIWidget>()->alpha();
    object()->world()->layout.subscribe(this, [this] { settle(); }); // after this frame's fades
}

float UIMaskShade::presence() const {
    if (ended() || !object() || !object()->activeInTree()) return 0;
    float alpha = 1;
    for (auto* at = object(); at; at = at->parent()) {
        if (auto* panel = at->get<engine::UIPanel>()) alpha *= panel->alpha();
        if (auto* widget = at->get<engine::UIWidget>(); widget && at != object()) alpha *= widget->alpha();
    }
    return alpha;
}

bool UIMaskShade::liesAbove(const UIMaskShade& other) const {
    auto place = [](const UIMaskShade& shade) {
        auto* panel = shade.object()->above<engine::UIPanel>();
        return std::pair(panel ? panel->depth() : 0, std::ranges::find(_all, &shade));
    };
    return place(*this) > place(other);
}

void UIMaskShade::settle() {
    const float own = presence();
    if (own <= 0) return;
    float above = 0;
    for (auto* other : _all)
        if (float there = other->presence(); there > above && other->liesAbove(*this)) above = there;
    // What those above leave of the light, it dims until all together are as dark as the darkest.
    const float adds = _darkness * std::max(0.f, own - above) / (1 - _darkness * above);
    get<engine::UIWidget>()->setAlpha(adds / own);
}
