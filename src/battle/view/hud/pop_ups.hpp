#pragma once
#include "battle/model/battle_view.hpp"
#include "core/tq_custom_behaviour.hpp"
#include "core/widgets.hpp"

// The numbers and words that spring up over a unit. Make one on the page where the card's middle is seen, and give it
// its value: it goes by itself.

/// One digit of a number.
class MGObject_BattleNum : public TQCustomBehaviour {
public:
    static void describe(Describe<MGObject_BattleNum>);
    /// It goes after `time` seconds.
    void SetParam(std::string num, float time);

private:
    Handle<UILabel> _labelDamageCount;
};

/// Damage: its digits land one after the other, and go together.
class MGObject_DamageDisp : public TQCustomBehaviour {
public:
    static void describe(Describe<MGObject_DamageDisp>);
    void SetParam(int num);

private:
    void makeWayFor(Vec3 place);

    Handle<Object> _MGObjDamageNum;
    int _newer = 0; ///< how many have come there since
};

/// Life that came back: all digits at once.
class MGObject_RecoveryDisp : public TQCustomBehaviour {
public:
    static void describe(Describe<MGObject_RecoveryDisp>);
    void SetParam(int num);

private:
    Handle<Object> _MGObjRecoveryNum;
};

/// A number with a word beside it.
class MGObject_DamageDisp_T : public TQCustomBehaviour {
public:
    static void describe(Describe<MGObject_DamageDisp_T>);
    void SetParam(std::string num, std::string str);
    void onStart() override;

private:
    Handle<UILabel> _labelDamageCount, _labelText;
};

/// The word for an ailment or an effect. Several at one place stand one over the other.
class MGObject_TextBase : public TQCustomBehaviour {
public:
    using TEXT_COLOR = ::TEXT_COLOR;
    static void describe(Describe<MGObject_TextBase>);
    void SetParam(std::string str, TEXT_COLOR color);

private:
    bool isTaken(int line) const;

    Handle<UILabel> _labelText;
    bool isDelete = true;      ///< else it stays until its owner removes it
    int _line = 0, _lines = 0; ///< its lowest, and how many it takes
};
