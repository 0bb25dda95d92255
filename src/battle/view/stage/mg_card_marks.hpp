#pragma once
#include "core/game.hpp"
#include "core/widgets.hpp"

class MGChrParam;

/// An effect's sign, and how many turns it will last: 9 at most.
class MGObject_3dSkillIcon : public Component {
public:
    static void describe(Describe<MGObject_3dSkillIcon>);
    void updateSkillIcon(int turn);

    Handle<UISprite> sprIcon, sprTurn;
};

/// What stays on a card for as long as its unit has it: the signs of ailments, shields, a full charge. They lie below
/// this object, in the card's units.
class MGCardMarks : public Component {
public:
    static void describe(Describe<MGCardMarks>);
    static constexpr int KINDS = 10;

    /// Shows those that the unit has now. A dead one has none.
    void follow(const MGChrParam&);

private:
    void onUpdate() override;
    void arrange();

    Handle<UISprite> _tint; ///< lies over the picture

    Handle<Object> _marks[KINDS];
    unsigned _shown = 0; ///< a bit for each
    int _shieldCount = 0;
    float _pulseTime = 0;
};
