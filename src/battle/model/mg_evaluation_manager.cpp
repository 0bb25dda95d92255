/*
 * Adds up points for events and turns the sum into an animation name. Hits are first mapped from
 * their impact to an event.
 */
#include "battle/model/mg_evaluation_manager.hpp"

using namespace MGDef;

void MGEvaluationManager::AddEvaluationPoint(BATTLE_EVALUATION div) {
    // One entry for each BATTLE_EVALUATION, in its order.
    static constexpr int POINTS[] = {3, 2, 1, 1, -1, -3, -2, -1, 2, 2, -10, 1};
    _currentEvaluationPoint += POINTS[int(div)];
}

void MGEvaluationManager::AddAttackHitPoint(ATTRIBUTE_IMPACT impact) {
    // The offset relies on both enums' order: STRONG (0) gives ATTACK_WEAK with 3 points, WEAK (2)
    // gives ATTACK_STRONG with 1.
    AddEvaluationPoint(BATTLE_EVALUATION(int(BATTLE_EVALUATION::ATTACK_WEAK) + int(impact)));
}

void MGEvaluationManager::AddReceiveHitPoint(ATTRIBUTE_IMPACT impact) {
    AddEvaluationPoint(BATTLE_EVALUATION(int(BATTLE_EVALUATION::ATTACK_RECEIVE_WEAK) + int(impact)));
}

std::string_view MGEvaluationManager::GetAnimationName() const {
    static constexpr struct {
        int points;
        std::string_view animation;
    } RANKS[] = {{12, "an_MG_Evaluation_Fantastic"},
                 {9, "an_MG_Evaluation_Amazing"},
                 {6, "an_MG_Evaluation_Excellent"},
                 {3, "an_MG_Evaluation_Good"}};
    // Highest threshold first, since the first one reached wins: 7 points give Excellent, 2 give
    // none.
    for (auto& rank : RANKS)
        if (_currentEvaluationPoint >= rank.points) return rank.animation;
    return "";
}

std::string_view MGEvaluationManager::TakeAnimationName() {
    auto name = GetAnimationName();
    _currentEvaluationPoint = 0;
    return name;
}
