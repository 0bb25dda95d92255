#pragma once
#include "core/tq_custom_behaviour.hpp"

/// A seal with a number, while something waits. In a page: `NAME 138,92 seal`.
class UICountBadge : public TQCustomBehaviour {
public:
    /// With 0 it is hidden.
    void SetCount(int count);
};
