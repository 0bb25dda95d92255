#pragma once
#include "core/tq_manager_base.hpp"

/// Shows a small effect under each new touch.
class UITouchEffectRoot : public TQManagerBase<UITouchEffectRoot> {
public:
    static void describe(Describe<UITouchEffectRoot>);
    /// Where the effects lie; none while there is no such component.
    static Object* EntryRoot() { return Instance() ? Instance()->_entryRoot.get() : nullptr; }
    /// Off while the screen is photographed.
    static void SetTouchEffectRootActive(bool active);
    void onUpdate() override;

private:
    Handle<Object> _effectTemplate; ///< hidden; each touch gets a copy, which ends itself
    Handle<Object> _entryRoot;
};
