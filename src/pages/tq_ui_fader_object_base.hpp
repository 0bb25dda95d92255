#pragma once
#include "core/tq_custom_behaviour.hpp"

/// What covers a change of pages: it fills the view and clears it again.
class TQUIFaderObjectBase : public TQCustomBehaviour {
public:
    /// Starts to fill or to clear. It is idle again when that has ended.
    virtual void setFaderModeFill(bool fill) { _faderModeFill = fill, _faderIsIdle = false; }
    bool isIdle() const { return _faderIsIdle; }

protected:
    bool _faderIsIdle = true, _faderModeFill = true;
};
