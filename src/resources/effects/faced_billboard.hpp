#pragma once
#include "core/game.hpp"

namespace engine {
class UICamera;
}

/// Tilts its object towards the camera of the stage on which it stands. Off a stage it does nothing.
class facedBillboard : public Component {
public:
    void onStart() override;
    void onUpdate() override;

private:
    Handle<engine::UICamera> targetCamera;
};
