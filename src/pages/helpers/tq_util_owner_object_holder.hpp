// Nothing uses it yet.
#pragma once
#include "core/tq_custom_behaviour.hpp"

/// Leads from a small part of a template, such as a button, to the component that it belongs to.
class TQUtil_OwnerObjectHolder : public Component {
public:
    static void describe(Describe<TQUtil_OwnerObjectHolder> d) {
        d.field("_target", &TQUtil_OwnerObjectHolder::_target);
    }
    TQCustomBehaviour* Target() const { return _target.get(); }

private:
    Handle<TQCustomBehaviour> _target;
};
