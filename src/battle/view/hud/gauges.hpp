#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"
#include <algorithm>

namespace engine {
class UIParticles;
}

/// A side's cross-fire gauge. In a sixtieth of a second it climbs a point or falls five; full, it burns.
class MGObject_CrossFireGauge : public TQCustomBehaviour {
public:
    static constexpr const char* TWICE_WORD = "200%";
    static void describe(Describe<MGObject_CrossFireGauge>);
    void SetPoint(int point) { _point = std::clamp(point, 0, 100); }

    void onUpdate() override;

private:
    void OnDestroySafety() override;
    void setMax(bool isMax);
    void changeFlames();

    Handle<UIProgressBar> _slider;
    Handle<UILabel> _maxText;
    Handle<engine::UIParticles> _effect;              ///< sparks at its tip, while it climbs
    Handle<Object> _maxGaugeAnim, _btCrossFireEffect; ///< shown while it is full; only the player's has a button
    int _point = 0, _displayPoint = 0;
    double _steps = 0; ///< that are still to come
    bool _isMax = false;
};

/// The number of the turn, and the time left to choose as a fuse that burns down. It follows the battle by itself.
class MGObject_timeGuage : public Component {
public:
    static void describe(Describe<MGObject_timeGuage>);
    void onUpdate() override;

private:
    void showFuse(float rate);

    Handle<Object> bgObj, bgInfinityObj; ///< with a fuse and all its parts, and without
    Handle<UISprite> GuageRed, GuageBlack, turnDigit1, turnDigit2, turnDigit3;
    Handle<Object> TimeCursor, turnCountBase;
};

/// Seconds that are left, as a text.
class MGObject_InputTimer : public TQCustomBehaviour {
public:
    static void describe(Describe<MGObject_InputTimer>);
    void SetTimerLabel(float time);

private:
    Handle<UILabel> timerLabel;
};

/// Turns that are left, while there are any.
class MGObject_SkillIcon : public TQCustomBehaviour {
public:
    static void describe(Describe<MGObject_SkillIcon>);
    void UpadateSkillIcon(int turn);

private:
    Handle<UILabel> _label;
};
