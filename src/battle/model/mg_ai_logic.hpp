#pragma once
#include "battle/model/mg_user_param.hpp"

/// What a move is valued for.
enum class LogicType {
    SET_DAMAGE,
    GET_DAMAGE,
    ITEM_BUFF,
    ITEM_DEBUFF,
    ITEM_HEAL,
    ITEM_SKILL,
    SKILL_GET_BUFF,
    SKILL_GET_DEBUFF,
    SKILL_GET_HEAL,
    SKILL_SET_DEBUFF,
    FILL_PANEL,
    DONT_MOVE,
    MOVE_HORIZONTAL,
    MOVE_VERTICAL,
    DOWN_ENEMY,
    DOWN_ALLY,
    DOWN_ENEMY_HERO,
    DOWN_MY_HERO,
};

/// How much each of these counts, by how many units both sides have left.
class MGAILogic {
public:
    /// `changes`: what the server adds to the weights in some situations.
    MGAILogic(int ownUnits, int otherUnits, const MGUserParam::Logic& changes);

    int weight(LogicType type) const { return _weights[int(type)]; }
    /// Evaluation points with their weight: whole hundreds count, from 100 on twice.
    float GetLogicVlue(float evaluationPoint, LogicType type) const {
        return float((weight(type) + 100) / 100) * evaluationPoint;
    }

private:
    int _weights[18];
};
