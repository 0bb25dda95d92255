#pragma once
#include "resources/tweens/tweener.hpp"

/// A page that comes with its template's motion "State0" and goes with "State99": `& fades in=State0 out=State99`.
template <class Page> class WithStateTweens : public Page {
protected:
    Routine ShowUI() override { return this->template get<Tweener>()->PlayAndEndWait("State0"); }
    Routine CloseUI() override { return this->template get<Tweener>()->PlayAndEndWait("State99"); }
};
