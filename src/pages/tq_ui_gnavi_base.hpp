// Nothing uses it yet.
#pragma once
#include "core/tq_manager_base.hpp"

/// The base of a navigation that is no page, so that the library can reach it. The game's own is a page above the
/// frame.
class TQUIGNaviBase : public TQManagerBase<TQUIGNaviBase> {
public:
    /// The one in the scene, or none.
    static Handle<TQUIGNaviBase> BaseInstance() { return Instance(); }

    virtual void Show() {}
    virtual void Hide() {}
    virtual void Active() {}
    virtual void Deactive() {}
};
