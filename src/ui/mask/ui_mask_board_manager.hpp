#pragma once
#include "core/tq_custom_behaviour.hpp"

/// The boards beside the page: those of high screens or those of wide ones.
class UIMaskBoardManager : public TQCustomBehaviour {
public:
    static void describe(Describe<UIMaskBoardManager>);

protected:
    void onUpdate() override; // a window may change its shape at any time

private:
    std::vector<Handle<Object>> _verticalBoard, _sideMaskBoard;
};
