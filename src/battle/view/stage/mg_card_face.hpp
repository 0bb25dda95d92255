#pragma once
#include "core/game.hpp"
#include "core/widgets.hpp"
#include "engine/draw/color.hpp"

class MGChrParam;

/// A number on a card, up to 99: one wide digit, or two slim ones.
class MGCardNumber : public Component {
public:
    static void describe(Describe<MGCardNumber>);

    void show(int number);
    /// What it is measured against now, and what that is without any effects: it turns orange above, blue below, and
    /// jumps at each change.
    void setMaximum(int now, int base, bool atOnce);

private:
    Handle<UISprite> _ones, _tens;
    Handle<Animator> _animator;
    int _shown = -1, _maximum = 0, _standing = 0;
};

/// What is printed on a unit's card: its picture and frame, its attribute, attack, life and the lamps of its charge.
class MGCardFace : public Component {
public:
    static void describe(Describe<MGCardFace>);

    void setUp(const MGChrParam&);
    void setIconFrameType(const MGChrParam&, bool isAwake);
    void showNumbers(const MGChrParam&, bool atOnce);
    void setSkillEnableCount(int lit);
    /// Where its lowest layer lies on the stage. The picture of one that `isStill` lies with those of the others.
    void setDepth(int depth, bool isStill);

private:
    void addLamps(int count);

    Handle<UISprite> _picture, _frame, _plates, _rail, _type;
    Handle<MGCardNumber> _atk, _hp;
    Handle<Object> _skillCountRoot;

    std::vector<Handle<UISprite>> _lamps;
    std::vector<std::pair<Handle<UIWidget>, int>> _layers;
    int _depth = 0, _stillDepth = 0;
};
