#pragma once
#include "battle/model/mg_def.hpp"
#include <string>
#include <vector>

class BattleContext;

/// Counts, in versus battles, the deeds that bring the player's hero to its next mastery level. One kind counts.
class MGHeroMasteryManager {
public:
    explicit MGHeroMasteryManager(BattleContext& battle);

    void AddMasteryPoint(MGDef::MASTERY_DIV div, int value = 1);
    int CurrentPoint() const { return _currentPoint; }
    /// The notices of new points, oldest first. The page takes them from here.
    std::vector<std::string>& Notices() { return _notices; }

private:
    BattleContext& _battle;
    MGDef::MASTERY_DIV _div{};
    int _currentPoint = 0, _maxPoint = 0;
    std::vector<std::string> _notices;
};
