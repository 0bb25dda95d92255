/*
 * Prepares the numbers by which the computer judges moves. MGUserParam copies a player's settings
 * out of the server's record; MGAILogic then picks a row of PhaseLogic by the units left on both
 * sides and adds the server's changes for that situation. FIELDS, the rows and LogicType share one
 * order, so a new type has to go into the same place in all three.
 */
#include "battle/model/mg_ai_logic.hpp"
#include "core/tq_debug.hpp"
#include <algorithm>

MGUserParam::MGUserParam(const Ref<API_battle_getBattleInfo::playerInfo>& record) {
    // Without a record the members keep their initial values, and the battle goes on with those.
    if (!record) {
        TQDebug::Log("プレイヤーのパラメータ取得失敗");
        return;
    }
    ThinkRank = record->THINK_RANK;
    RandomRate = record->SELECT_JUDGE_RANGE;
    RandomRateRead = record->READ_SELECT_JUDGE_RANGE;
    MindNum = record->GAMBLER_RATE;
    LogicData = record->LOGIC_DATA;
    LogicDataRead = record->LOGIC_DATA_READ;
}

using Logic = API_battle_getBattleInfo::logicInfo;

/// Each type's field in the server's record, in the types' order.
static constexpr int Logic::* FIELDS[] = {&Logic::SET_DAMAGE,       &Logic::GET_DAMAGE,       &Logic::ITEM_BUFF,
                                          &Logic::ITEM_DEBUFF,      &Logic::ITEM_HEAL,        &Logic::ITEM_SKILL,
                                          &Logic::SKILL_GET_BUFF,   &Logic::SKILL_GET_DEBUFF, &Logic::SKILL_GET_HEAL,
                                          &Logic::SKILL_SET_DEBUFF, &Logic::FILL_PANEL,       &Logic::DONT_MOVE,
                                          &Logic::MOVE_HORIZONTAL,  &Logic::MOVE_VERTICAL,    &Logic::DOWN_ENEMY,
                                          &Logic::DOWN_ALLY,        &Logic::DOWN_ENEMY_HERO,  &Logic::DOWN_MY_HERO};

/// The weights by own and other units left, 1 to 3 of each.
static constexpr int PhaseLogic[3][3][18] = {{{50, 50, -50, 50, 0, 0, -50, 50, 0, 0, 80, 0, 0, 0, 400, 400, 400, 400},
                                              {50, 50, 0, 50, 0, 0, 0, 50, 0, 50, 100, 0, 0, 0, 100, 400, 400, 400},
                                              {50, 50, 0, 50, 0, 0, 0, 50, 0, 50, 80, 0, 0, 0, 400, 100, 400, 400}},
                                             {{50, 50, -50, 0, 0, 0, -50, 0, 0, 0, 100, 0, 0, 0, 100, 400, 400, 400},
                                              {50, 50, 0, 0, 0, 0, 0, 0, 0, 50, 100, 0, 0, 0, 100, 100, 400, 400},
                                              {50, 50, 0, 0, 0, 0, 0, 0, 0, 50, 100, 0, 0, 0, 100, 100, 400, 400}},
                                             {{50, 50, -50, 0, -20, 0, -50, 0, 0, 50, 80, 0, 0, 0, 400, 100, 400, 400},
                                              {50, 50, 0, 0, -30, 0, 0, 0, 0, 50, 100, 0, 0, 0, 100, 100, 400, 400},
                                              {50, 50, 0, 0, -50, 0, 0, 0, 0, 50, 100, 0, 0, 0, 100, 100, 400, 400}}};

MGAILogic::MGAILogic(int ownUnits, int otherUnits, const MGUserParam::Logic& changes) {
    // Counts other than 1 and 2 are taken as 3, even 0, so the table index stays in range.
    auto situation = [](int units) { return units == 1 || units == 2 ? units : 3; };
    const int own = situation(ownUnits), other = situation(otherUnits);
    std::ranges::copy(PhaseLogic[own - 1][other - 1], _weights);
    // The key has own units as tens and the others as ones: 2 against 1 is 21. The first entry
    // that fits ends the search.
    for (auto& change : changes)
        if (change->PHASE_DIV == 10 * own + other) {
            // Adding can lift a weight over a whole hundred: 80 + 20 makes GetLogicVlue double the
            // points, while 80 alone leaves them as they are.
            for (int i = 0; i < 18; ++i) _weights[i] += (*change).*FIELDS[i];
            break;
        }
}
