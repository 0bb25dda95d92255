#pragma once
#include "core/game.hpp"
#include "core/widgets.hpp"

class TQUtil_AnimatorHelper;

// A line of text on a strip, which opens in the middle of the page and closes by itself.

/// The name of a guardian's skill, on its side. It goes by itself.
class MGObject_SkillText : public Component {
public:
    static void describe(Describe<MGObject_SkillText>);
    void SetSkillText(std::string text, bool isEnemy);
    void onStart() override;

private:
    Handle<TQUtil_AnimatorHelper> _helper;
    Handle<Animator> _anim;
    Handle<UILabel> _label;
};

/// Why the battle has ended. Whoever made it removes it.
class MGObject_UIMessagePlate : public Component {
public:
    static void describe(Describe<MGObject_UIMessagePlate>);
    void SetMessage(std::string text);
    /// Tells `MOTION_END` when it has closed.
    TQUtil_AnimatorHelper& Heloer() const;

private:
    Handle<UILabel> label;
    Handle<TQUtil_AnimatorHelper> helper;
};
