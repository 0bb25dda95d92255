#pragma once
#include "battle/model/chr_list.hpp"
#include "battle/model/input_data.hpp"
#include "battle/view/stage/field_place.hpp"

class BattleContext;
class MG3dStageWork;
class MGObject_Char3dView;

/// Makes a turn's choice of what the finger does on the stage. A card is carried over the panels that it may go to, and
/// those in its way show where they would give way to; or a panel of the opponent is tapped, while something is aimed.
class MGTouchInput {
public:
    MGTouchInput(BattleContext& battle, MG3dStageWork& stage) : _battle(battle), _stage(stage) {}

    /// Once a frame while the player may choose. `canTouch` false: something lies before the field.
    void update(InputData& choice, bool canTouch);
    /// What he holds goes back, and nothing comes of it.
    void drop();

private:
    void GetCrossfirePanel(InputData& choice, bool isCapture);
    void TouchCharacter();
    void lift();
    void CloneMove();
    void preview(int panel);
    void closeClones();
    bool mayGoTo(std::optional<FieldPlace>) const;
    MGObject_Char3dView& cardOf(const MGChrParam&) const;

    BattleContext& _battle;
    MG3dStageWork& _stage;
    MGChrParam* _held = nullptr;
    int _previewed = -1; ///< the panel for which the others have given way
    ChrList _displaced;
    /// A move that counts as soon as its card is home again.
    struct Move {
        MGChrParam* unit;
        int panel;
    };
    std::optional<Move> _move;
    bool _isSpent = false; ///< the finger that is down has lost its card, and gets no other
};
