#pragma once
#include "battle/model/mg_def.hpp"
#include <string_view>

/// How well a turn went for the player: points for what his units did and took, and the rank that they make.
class MGEvaluationManager {
public:
    void AddEvaluationPoint(MGDef::BATTLE_EVALUATION);
    /// A unit of his hit, or was hit, with this attribute impact.
    void AddAttackHitPoint(MGDef::ATTRIBUTE_IMPACT);
    void AddReceiveHitPoint(MGDef::ATTRIBUTE_IMPACT);
    /// The animation of the rank reached so far; empty for none.
    std::string_view GetAnimationName() const;
    /// The same, and the next turn begins with nothing.
    std::string_view TakeAnimationName();

private:
    int _currentEvaluationPoint = 0;
};
