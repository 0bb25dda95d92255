#pragma once
#include "core/game.hpp"

/// The attack of a unit that has fallen: hands burst from it and home in on the target. It removes itself.
class EF1014 : public Component {
public:
    static void describe(Describe<EF1014>);

    Vec3 targetPos{0, 0, -10}; ///< in the tree's space. Set it before the first frame

    void onStart() override;
    void onUpdate() override;

private:
    Handle<Object> handEffectObj; ///< what is copied: it has an `EF1014_Hand`, and may be hidden
    int handNum = 10;
    float delTimer = 4; ///< seconds that are left
};
