#pragma once
#include "battle/flow/battle_context.hpp"
#include <random>

/// A player who leaves all to the computer, but for a foe that is worth a bottle.
class Hunter : public IBattleView {
public:
    /// `isCareful`: who must be caught is weakened without a blow too many.
    Hunter(std::mt19937& random, bool isCareful) : _random(random), _isCareful(isCareful) {}
    BattleContext* battle = nullptr;

    bool IsAuto() override { return !prey(); }
    void Input(InputData&) override;

private:
    struct Plan {
        int unit = 0, panel = -1, damage = 0;
    };
    /// Who is weak enough to be caught, or is to be weakened for it.
    const MGChrParam* prey() const;
    bool weakensFirst() const {
        return _isCareful && battle->Record().areaInfo->WIN_DIV == int(MGDef::VICTORY_CONDITIONS::BOSS_CAPTURE);
    }
    /// What a move would do to it, if nobody stands before it.
    int damageTo(const MGChrParam& foe, int unit, int panel) const;

    std::mt19937& _random;
    const bool _isCareful;
};
