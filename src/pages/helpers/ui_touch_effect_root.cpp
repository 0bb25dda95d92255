/*
 * Puts a copy of the template where a touch has just begun. None is made while the entry root is
 * inactive, so SetTouchEffectRootActive(false) also stops new ones.
 */
#include "pages/helpers/ui_touch_effect_root.hpp"
#include "engine/ui/pointer.hpp"

COMPONENT(UITouchEffectRoot)

void UITouchEffectRoot::describe(Describe<UITouchEffectRoot> d) {
    d.field("_effectTemplate", &UITouchEffectRoot::_effectTemplate).field("_entryRoot", &UITouchEffectRoot::_entryRoot);
}

void UITouchEffectRoot::SetTouchEffectRootActive(bool active) {
    if (auto* root = EntryRoot()) root->setActive(active);
}

void UITouchEffectRoot::onUpdate() {
    auto& pointer = engine::Pointer::of(*this);
    if (!pointer.began() || !_effectTemplate || !_entryRoot || !_entryRoot->active()) return;
    const Vec2 at = pointer.position();
    // The template is hidden, so its copy has to be switched on.
    CreateWork(*_effectTemplate, *_entryRoot, {at.x, at.y, 0})->setActive(true);
}
