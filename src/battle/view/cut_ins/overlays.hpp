#pragma once
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

class TQUtil_AnimatorHelper;

// Cut-ins without a page of their own: the battle goes on beneath them.

/// A unit awakens: its figure and two after-images rush across the page's foot. Its motion ends it.
class MGObject_AwakeCutin : public Component {
public:
    static void describe(Describe<MGObject_AwakeCutin>);
    /// Begins it, and ends a frame later.
    Routine SetTexture(std::shared_ptr<Texture> figure);
    void Destroy() { object()->destroy(); }

private:
    std::vector<Handle<UITexture>> _textureList;
};

/// Tells a cross-fire's motion whose it is, and how many fire.
class MGObject_Crossfire_cutin : public TQCustomBehaviour {
public:
    static void describe(Describe<MGObject_Crossfire_cutin>);
    void SetAnimationFlg(bool isEnemy, int number);
    Handle<TQUtil_AnimatorHelper> AnimatorHelper() const { return _animatorHelper; }

private:
    Handle<TQUtil_AnimatorHelper> _animatorHelper;
    Handle<Animator> _animator;
};
