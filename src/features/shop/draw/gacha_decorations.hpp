#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

/// The board above a box. It comes down on its cords, and swings against the way in which the boxes slide.
class UIObjectGacha_GachaInfoBoard : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObjectGacha_GachaInfoBoard>);

    void Entry();
    void Exit();

protected:
    void onUpdate() override;

private:
    Handle<Object> _lockTransform; ///< what swings
    float _lockAnglePower = 1, _angleDecel = 0.5f;

    float _currentAngle = 0;
    std::optional<float> _lastX; ///< of the strip
};

/// The merchant. He rises from behind his counter, and nods when another box comes.
class UIObjectGacha_Mascot : public TQCustomBehaviour {
public:
    static void describe(Describe<UIObjectGacha_Mascot>);

    /// Not while he still moves.
    void PlayScrollAnime();
};
