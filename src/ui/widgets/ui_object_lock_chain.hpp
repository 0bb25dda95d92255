#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include <optional>

/// A lock on a chain, over a cell that is closed to the player. It swings while its list is moved aside.
class UIObject_LockChain : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObject_LockChain>);

    void onStart() override;
    void onUpdate() override;

private:
    Handle<Object> _lockTransform, _chainTransform;
    float _lockAnglePower = 1;        ///< degrees for each unit that the list moves in a frame
    float _chainPositionPower = 0.1f; ///< how far the chain sags for it

    Handle<UIPanel> _targetPanel;
    std::optional<float> _lastX;
};
